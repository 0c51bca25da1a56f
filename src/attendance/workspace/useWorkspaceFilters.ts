import { useState } from "react";
import { useSession } from "../../core/session/AuthContext";
import type { User } from "../../core/session/user";
import { canViewAllCompanyChats } from "../access/ticketAccess";
import { type ConversationTab, tabFor } from "./conversationTab";

/** Whoever administrates the company starts with everybody's conversations. */
const startsWithAll = ({ profile, superAdmin, super: isSuper }: User) =>
  String(profile).toLowerCase() === "admin" || Boolean(superAdmin) || Boolean(isSuper);

/** What the agent looks for; every list of the workspace follows it. */
export function useWorkspaceFilters() {
  const { user } = useSession();
  const supervisor = canViewAllCompanyChats(user);
  const [search, setSearch] = useState("");
  const [chosenTab, setTab] = useState<ConversationTab>("all");
  const [showAll, setShowAll] = useState(startsWithAll(user));
  const [chosenQueues, setChosenQueues] = useState<number[]>([]);

  const [seenUser, setSeenUser] = useState(user);
  if (seenUser !== user) {
    setSeenUser(user);
    if (startsWithAll(user)) setShowAll(true);
  }

  const queues = user.queues ?? [];
  const own = queues.map(({ id }) => id);
  const chosen = chosenQueues.filter((id) => own.includes(id));
  return {
    supervisor,
    search,
    setSearch,
    tab: tabFor(chosenTab, supervisor),
    setTab,
    showAll,
    setShowAll,
    queues,
    /** No queue chosen means all of them. */
    queueIds: chosen.length > 0 ? chosen : own,
    setQueueIds: setChosenQueues,
    /** Conversations are hidden that were there at first. */
    narrowed: (chosen.length > 0 && chosen.length < own.length) || (!showAll && startsWithAll(user)),
  };
}

export type WorkspaceFilters = ReturnType<typeof useWorkspaceFilters>;
