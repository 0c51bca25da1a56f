import { OneListWorkspace } from "../OneListWorkspace";

export function VeloraLayoutPage() {
  return <OneListWorkspace />;
}
