import ConstructionOutlined from "@mui/icons-material/ConstructionOutlined";
import { MessagePage } from "../../core/kit/page/MessagePage";

/** A screen of the menu that has not been built yet: it says so and keeps the frame around it. */
export function NotReadyPage({ name }: { name: string }) {
  return <MessagePage icon={<ConstructionOutlined />} title={name} text="Esta tela ainda não está pronta." />;
}
