/*
 * Draws one level of a queue's option menu and nests itself for deeper levels: every step gets a
 * menuOf function that renders this same component with the option above as parent. The loaded
 * menu is the shared state, an array of drafts that the steps change through onChange and that a
 * new reading is merged into by withStored. Numbers are stored apart from the texts, through
 * sendNumbers, which also waits in UnsavedOptionsContext as long as stored numbers lag behind
 * those shown.
 */
import Button from "@mui/material/Button";
import { useContext, useEffect, useId, useRef, useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useLoad } from "../../core/data/useLoad";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { QueueOptionStep } from "./QueueOptionStep";
import styles from "./QueueOptions.module.css";
import {
  listOptions,
  newOption,
  type OptionDraft,
  type QueueOption,
  renumbered,
  saveNumbers,
  withNumbers,
  withStored,
} from "./queueOption";
import { UnsavedOptionsContext } from "./unsavedOptions";

interface Props {
  queueId: number;
  /** The option whose menu this is; the queue's first menu has none. */
  parent?: QueueOption;
}

/** One menu of a queue, with the menus below it. Each option is saved by itself. */
export function QueueOptions({ queueId, parent }: Props) {
  const headingId = useId();
  // Gives the loader the menu as last rendered, so that a reload merges into the drafts. It is
  // empty at the first load, when each stored option becomes a fresh draft.
  const shown = useRef<OptionDraft[]>([]);
  const {
    data: menu,
    error,
    reload,
    setData,
  } = useLoad(`${queueId}:${parent?.id ?? ""}`, async (signal) =>
    withStored(shown.current, await listOptions(queueId, parent?.id, signal)),
  );
  useEffect(() => {
    shown.current = menu ?? [];
  }, [menu]);
  const [added, setAdded] = useState<string>();
  const [open, setOpen] = useState<string>();

  // Sends only stored options whose number differs: once the first of 1, 2, 3 is gone, the others
  // are typed 1 and 2 but stored 2 and 3, so both go. If saving throws, setData is not reached and
  // the menu stays outdated.
  const sendNumbers = async (options: OptionDraft[] = menu ?? []) => {
    const moved = renumbered(options);
    await saveNumbers(moved);
    setData((held = []) => withNumbers(held, moved));
  };
  // Those that could not be saved after a deletion wait for the next save.
  const outdated = renumbered(menu ?? []).length > 0;
  const unsaved = useContext(UnsavedOptionsContext);
  useKeepPage(outdated);
  // Without a dependency list this runs after each render, so the registered function closes over
  // the current menu. The cleanup takes the old entry out before the next run and on unmount.
  useEffect(() => {
    if (!outdated) return;
    unsaved.set(headingId, sendNumbers);
    return () => void unsaved.delete(headingId);
  });

  const add = () => {
    const option = newOption(queueId, menu ?? [], parent);
    setAdded(option.key);
    setData((held = []) => [...held, option]);
  };
  return (
    <section className={styles.menu} aria-labelledby={headingId}>
      <div className={styles.head}>
        <span id={headingId}>{parent ? `Opções de ${parent.title || "Título não definido"}` : "Opções"}</span>
        <Button size="small" variant="outlined" disabled={!menu} onClick={add}>
          Adicionar
        </Button>
      </div>
      {Boolean(error) && !menu && <LoadFailure onRetry={reload} />}
      {menu && menu.length > 0 && (
        <ol className={styles.options}>
          {menu.map((draft) => (
            <QueueOptionStep
              key={draft.key}
              draft={draft}
              menu={menu}
              added={draft.key === added}
              open={draft.key === open}
              onOpen={(shown) => setOpen(shown ? draft.key : undefined)}
              menuOf={(above) => <QueueOptions queueId={queueId} parent={above} />}
              onChange={(change) => setData((held = []) => change(held))}
              sendNumbers={sendNumbers}
            />
          ))}
        </ol>
      )}
    </section>
  );
}
