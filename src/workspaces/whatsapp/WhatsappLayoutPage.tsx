import { OneListWorkspace } from "../OneListWorkspace";

export function WhatsappLayoutPage() {
  return <OneListWorkspace />;
}
