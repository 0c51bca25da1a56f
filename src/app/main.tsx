import { createRoot } from "react-dom/client";
import { AppRoot } from "./AppRoot";
import "../core/theme/theme.css";

createRoot(document.getElementById("root")!).render(<AppRoot />);
