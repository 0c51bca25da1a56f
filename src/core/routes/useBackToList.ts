import { useLocation, useNavigate } from "react-router";
import { onePress } from "../browser/onePress";
import { stepBack } from "../browser/wayBack";

/** The state of an address that was opened from its list, which stands right before it in the history. */
export const fromList = { fromList: true };

/** Closes what stands at such an address; whoever came from elsewhere gets the list in its place. */
export function useBackToList(list: string): () => void {
  const { state } = useLocation();
  const navigate = useNavigate();
  return () => {
    onePress();
    if ((state as Partial<typeof fromList> | null)?.fromList) stepBack();
    else void navigate(list, { replace: true });
  };
}
