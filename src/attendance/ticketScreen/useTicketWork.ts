import { useIsShown } from "../../core/data/useIsShown";
import { useSave } from "../../core/data/useSave";

/**
 * `useSave` for work on one conversation. Once the component has left the screen, because the agent went on to
 * another conversation, neither a failure nor the success is told any more: it would be taken for the new one's.
 */
export function useTicketWork(): ReturnType<typeof useSave> {
  const { saving, run } = useSave();
  const isShown = useIsShown();
  return {
    saving,
    run: async (work, onFailure) => {
      const done = await run(work, (failure) => !isShown() || (onFailure?.(failure) ?? false));
      return done && isShown();
    },
  };
}
