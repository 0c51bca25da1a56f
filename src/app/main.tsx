import { createRoot } from "react-dom/client";
import { startTranslations } from "../core/i18n/startTranslations";
import { AppRoot } from "./AppRoot";
import "../core/theme/theme.css";

await startTranslations();
createRoot(document.getElementById("root")!).render(<AppRoot />);
