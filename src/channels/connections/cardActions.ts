import type { Save } from "../../core/data/useSave";
import type { Ask } from "../../core/kit/page/useAsk";
import type { MenuAction } from "../../core/kit/show/ActionMenu";
import type { ConnectionDialogs } from "./connectionDialogs";

export interface CardButton {
  label: string;
  contained?: boolean;
  disabled?: boolean;
  /** What it starts is under way. */
  loading?: boolean;
  onClick?: () => void;
}

/** What isn't offered leaves an empty value. */
type Offered = MenuAction | false | "" | null | undefined;

/** What can be done with a channel as it stands. */
export interface CardActions {
  primary: CardButton | undefined;
  secondary?: Offered[];
  menu: Offered[];
}

export const offered = (actions: Offered[] = []): MenuAction[] => actions.filter((action) => !!action);

/** By what means a card acts. */
export interface CardMeans extends Pick<ConnectionDialogs, "show" | "pairAnew"> {
  /** WhatsApp connections may be changed, disconnected and deleted. */
  mayEdit: boolean;
  ask: Ask;
  /** Runs something with this card's channel. */
  run: Save["run"];
  isRunning: (action: string) => boolean;
  /** Reads the channels beside WhatsApp again, of which no events tell. */
  reload: () => void;
  /** Takes the channel off the page, as it was deleted. */
  onRemoved: () => void;
}
