import { can } from "../../core/session/roles";
import type { User } from "../../core/session/user";
import { isChannelAdmin } from "./channelCatalogue";

/** What somebody may do with the company's channels. */
export interface ConnectionRights {
  /** Add WhatsApp connections. */
  mayAdd: boolean;
  /** Change, disconnect and delete them. */
  mayEdit: boolean;
  mayRestart: boolean;
  /** See and look after all other channels. */
  channelAdmin: boolean;
}

export const connectionRights = (user: Partial<User>): ConnectionRights => ({
  mayAdd: can(user.profile, "connections-page:addConnection"),
  mayEdit: can(user.profile, "connections-page:editOrDeleteConnection"),
  mayRestart: can(user.profile, "connections-page:actionButtons"),
  channelAdmin: isChannelAdmin(user),
});
