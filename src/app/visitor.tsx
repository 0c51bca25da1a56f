import { createRoot } from "react-dom/client";
import PublicWebchatPage from "../channels/visitor/PublicWebchatPage";
import { readStoredToken } from "../core/http/storedToken";
import { provideStorage } from "./start/provideStorage";

// Visitors of other websites come for one page, and needn't load the application. Its own people do: the guard
// sends them where they belong.
provideStorage();
if (readStoredToken()) await import("./main");
else createRoot(document.getElementById("root")!).render(<PublicWebchatPage />);
