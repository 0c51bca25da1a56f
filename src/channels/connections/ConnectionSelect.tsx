import { type RecordChoice, RecordSelect } from "../../core/kit/form/RecordSelect";
import { useWhatsAppsContext } from "./WhatsAppsContext";

/** Chooses one of the company's WhatsApp connections, or none. The list is the live one of the frame. */
export function ConnectionSelect(choice: RecordChoice) {
  const { whatsApps } = useWhatsAppsContext();
  return <RecordSelect {...choice} records={whatsApps} />;
}
