/*
 * Shows the colleagues beside one open conversation, which is found by looking up the address's
 * uuid in the shared list. Choosing a colleague with a conversation only navigates. Choosing one
 * without first looks for it on the server, starts it if there is none, puts it into the shared
 * list and then navigates. Two things outlast a single choice: the ref with the last chosen
 * colleague and the save that may still be running for an earlier one.
 */
import CircularProgress from "@mui/material/CircularProgress";
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { useNavigate, useParams } from "react-router";
import { claimForPress } from "../../core/browser/cursor";
import { sameId } from "../../core/data/records";
import { useIsShown } from "../../core/data/useIsShown";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import kit from "../../core/kit/show/pageKit.module.css";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useReloadOn } from "../../core/realtime/useReloadOn";
import { paths } from "../../core/routes/paths";
import { fromList, useBackToList } from "../../core/routes/useBackToList";
import { useSession } from "../../core/session/AuthContext";
import { ColleagueList } from "./ColleagueList";
import { HeardColleague } from "./HeardColleague";
import { useInternalChats } from "./InternalChatsProvider";
import styles from "./InternalRarePage.module.css";
import { internalChatsReducer, otherParticipant } from "./internalChats";
import { findRare, listColleagues, startRare } from "./internalRareService";
import { RareConversation } from "./RareConversation";
import type { RareRow } from "./rareRows";

/** Where colleagues write to each other. The address says which conversation is open. */
export default function InternalRarePage() {
  const { id: uuid } = useParams();
  const { user } = useSession();
  const { chats } = useInternalChats();
  const navigate = useNavigate();
  const backToList = useBackToList(paths.internalRare());
  const colleagues = useLoad("colleagues", listColleagues);
  /** The colleague chosen last; an answer for another one opens nothing any more. */
  const chosen = useRef<number | null>(null);
  const isShown = useIsShown();
  const { isSaving, run } = useSave();
  const [asked, setAsked] = useState<number | null>(null);
  // The asked id is never cleared; this goes back to undefined by itself once no save is running
  // for that colleague.
  const starting = asked !== null && isSaving({ record: asked }) ? asked : undefined;

  // The conversation takes the cursor when it is there.
  useLayoutEffect(() => {
    if (uuid) claimForPress();
  }, [uuid]);

  const open = uuid ? chats.records.find((rare) => rare.uuid === uuid) : undefined;
  const other = otherParticipant(open, user.id);
  // The entry from the colleagues' list comes first because presence events and reloads keep it
  // current; the conversation's own copy serves until that list is there or when it lacks the
  // person.
  const participant = colleagues.data?.find(({ id }) => sameId(id, other?.id)) ?? other;

  // A colleague's row needs its conversation, however long ago that was.
  const { hasMore, loading, failed, loadMore, outdated, onSeen } = chats;
  // Each finished page changes these values and runs the effect again, so the pages load one after
  // another until hasMore is false. A failure stops the chain, which would otherwise repeat a
  // failing request without end.
  useEffect(() => {
    if (hasMore && !loading && !failed) loadMore();
  }, [hasMore, loading, failed, loadMore]);
  useEffect(() => {
    if (outdated) onSeen(0, 1);
  }, [outdated, onSeen]);

  useReloadOn("user", colleagues.reload, 700);
  // The colleagues are a separate list with their own online flag; the provider's presence handler
  // only reaches the conversations.
  useRealtime("user-presence", ({ userId, online }) =>
    colleagues.setData((list) => list?.map((one) => (sameId(one.id, userId) ? { ...one, online } : one))),
  );
  useRealtime("rare", (event) => {
    if (event.action === "delete" && open && sameId(event.id, open.id)) {
      navigate(paths.internalRare(), { replace: true });
    }
  });

  const close = () => {
    // A conversation still being started must not open after the user has gone back.
    chosen.current = null;
    backToList();
  };

  const choose = ({ user: colleague, rare }: RareRow) => {
    // Set before the branch, so that opening an existing conversation also overrules one that is
    // still being started.
    chosen.current = colleague.id;
    if (rare) {
      navigate(paths.internalRare(rare.uuid), { state: uuid ? null : fromList });
      return;
    }
    // What is typed meanwhile must not reach the colleague before.
    if (uuid) navigate(paths.internalRare());
    setAsked(colleague.id);
    const { id } = colleague;
    const start = async () => {
      // The colleague may have begun it while no event came through.
      const begun = (await findRare(user.id, id)) ?? (await startRare(colleague));
      // The list must hold the conversation before the address names it, because the page finds it
      // only there.
      chats.change((held) => internalChatsReducer(held, { type: "UPDATE_CHATS", payload: begun }));
      // If colleague 7 is chosen and then 9 while 7 is still being started, chosen holds 9: the
      // conversation with 7 joins the list but doesn't open.
      if (chosen.current === id && isShown()) navigate(paths.internalRare(begun.uuid), { state: fromList });
    };
    void run(start, { record: id, about: colleague.name });
  };

  const shown = open && participant;
  // The spinner stands for a start under way or for an address whose conversation may still come
  // with a page being loaded. Otherwise the prompt to choose somebody is shown.
  const opening = !shown && (starting !== undefined || (uuid !== undefined && chats.loading));
  return (
    <div className={styles.page} data-open={Boolean(shown) || opening}>
      <ColleagueList colleagues={colleagues} activeId={shown ? participant.id : starting} onChoose={choose} />
      {shown ? (
        <RareConversation key={open.id} rare={open} participant={participant} onBack={close} />
      ) : (
        <section className={styles.nothingOpen}>
          {opening ? (
            <CircularProgress aria-label="Abrindo a conversa" />
          ) : (
            <>
              <span className={kit.iconTile} data-large aria-hidden>
                TX
              </span>
              SELECIONE UM USUÁRIO INTERNO PARA INICIAR
            </>
          )}
        </section>
      )}
      <HeardColleague />
    </div>
  );
}
