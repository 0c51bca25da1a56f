import { type RecordChoice, RecordSelect } from "../../core/kit/form/RecordSelect";
import { useWhatsAppsContext } from "./WhatsAppsContext";

/** Chooses one of the company's WhatsApp connections, or none. The list is the live one of the frame. */
export function ConnectionSelect(choice: RecordChoice) {
  const { whatsApps, failed, reload } = useWhatsAppsContext();
  const unread = failed && whatsApps.length === 0;
  return (
    <RecordSelect {...choice} records={unread ? { data: undefined, error: failed, reload } : whatsApps} />
  );
}
