import { create } from "zustand";

const useWork = create<Record<string, string | undefined>>(() => ({}));

/**
 * Work that belongs to one conversation and outlives the time that it is on screen: whoever comes back still finds it
 * running, and can't begin it again. Other conversations are free meanwhile.
 */
export function useScopedWork(scope: string) {
  const running = useWork((all) => all[scope]) ?? "";
  const run = async (name: string, work: () => Promise<void>) => {
    if (useWork.getState()[scope]) return;
    useWork.setState({ [scope]: name });
    try {
      await work();
    } finally {
      useWork.setState({ [scope]: undefined });
    }
  };
  return { running, run };
}
