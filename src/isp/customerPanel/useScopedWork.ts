import { create } from "zustand";
import { writeOn } from "../../attendance/tickets/nextStep";
import { createUnanswered } from "../../core/data/unanswered";
import { useSave, type WorkOptions } from "../../core/data/useSave";

const useWork = create<Record<string, string | undefined>>(() => ({}));
const unanswered = createUnanswered<string>();

/**
 * `useSave` for work that belongs to one conversation and outlives the time that it is on screen: whoever comes back
 * still finds it running, and can't begin anything else. Other conversations are free meanwhile.
 */
export function useScopedWork(scope: string, customer: string | undefined) {
  const running = useWork((all) => all[scope]) ?? "";
  const save = useSave(unanswered);
  const isFree = () => !useWork.getState()[scope];
  const run = async (name: string, work: () => Promise<unknown>, options?: WorkOptions) => {
    if (!isFree()) return false;
    // Whoever only asks how things stand reads on here.
    if (name !== "refresh") writeOn();
    const alone = async () => {
      useWork.setState({ [scope]: name });
      await work().finally(() => useWork.setState({ [scope]: undefined }));
    };
    return save.run(alone, { about: customer, ...options, record: scope, action: name });
  };
  return { running, run };
}
