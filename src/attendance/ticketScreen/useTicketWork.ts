import { useIsShown } from "../../core/data/useIsShown";
import { type Save, useSave } from "../../core/data/useSave";
import { conflictText } from "../tickets/ticketConflict";

/**
 * `useSave` for work on one conversation. Once the component has left the screen, because the agent went on to
 * another conversation, a failure names the customer, and the success isn't told any more: it would be taken for the
 * new one's.
 */
export function useTicketWork(customer: string | undefined): Save {
  const save = useSave();
  const isShown = useIsShown();
  return {
    ...save,
    run: async (work, options) => {
      const done = await save.run(work, { failureText: conflictText, about: customer, ...options });
      return done && isShown();
    },
  };
}
