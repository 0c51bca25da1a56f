import { createRoot } from "react-dom/client";
import { isFramed } from "../channels/visitor/frame";
import PublicWebchatPage from "../channels/visitor/PublicWebchatPage";
import { readStoredToken } from "../core/http/storedToken";
import { provideStorage } from "./start/provideStorage";

// Visitors of other websites come for one page, and needn't load the application. Its own people do: the guard
// sends them where they belong. Not in a frame: any site may be around it, and would have their session at hand.
provideStorage();
if (readStoredToken() && !isFramed()) await import("./main");
else createRoot(document.getElementById("root")!).render(<PublicWebchatPage />);
