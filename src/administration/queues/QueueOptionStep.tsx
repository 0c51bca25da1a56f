import AttachFile from "@mui/icons-material/AttachFile";
import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import Edit from "@mui/icons-material/Edit";
import Save from "@mui/icons-material/SaveOutlined";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { type ReactNode, useContext, useEffect, useRef, useState } from "react";
import { afterPress } from "../../core/browser/afterPress";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useSave } from "../../core/data/useSave";
import { t } from "../../core/i18n/t";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { useAsk } from "../../core/kit/page/useAsk";
import { RowAction } from "../../core/kit/table/RowAction";
import { toast } from "../../core/notify/toast";
import styles from "./QueueOptions.module.css";
import { QueueOptionTargets } from "./QueueOptionTargets";
import {
  type OptionDraft,
  type QueueOption,
  type QueueOptionType,
  queueOptionTypes,
  removeOption,
  removeOptionFile,
  saveQueueOption,
  uploadOptionFile,
  withoutOption,
} from "./queueOption";
import { UnsavedOptionsContext } from "./unsavedOptions";

interface Props {
  draft: OptionDraft;
  menu: OptionDraft[];
  /** Somebody has just added it, and goes on with it. */
  added: boolean;
  /** Of a menu, one option at a time shows what stands below its title. */
  open: boolean;
  onOpen: (shown: boolean) => void;
  onChange: (change: (menu: OptionDraft[]) => OptionDraft[]) => void;
  /** Saves the numbers that the menu's options, or these, have got since they were stored. */
  sendNumbers: (menu?: OptionDraft[]) => Promise<void>;
  /** Draws the menu that a stored option opens. */
  menuOf: (parent: QueueOption) => ReactNode;
}

/** An option of a menu: its title, and when it is open its text and its own menu. */
export function QueueOptionStep({ draft, menu, added, open, onOpen, onChange, sendNumbers, menuOf }: Props) {
  const { key, typed, stored, file, editing } = draft;
  // Once seen, what stands below lives on while the option is closed, with what was typed there.
  const [seen, setSeen] = useState(open);
  if (open && !seen) setSeen(true);
  const picker = useRef<HTMLInputElement>(null);
  const ask = useAsk();
  const { saving, run } = useSave();
  const area = useLockedFields<HTMLLIElement>(saving);
  const name = typed.title || "Título não definido";

  // A new option may stand out of sight below its list, and the buttons of one that was edited are gone. Whoever works
  // elsewhere by then stays there.
  const left = useRef<"new" | boolean>(added && "new");
  useEffect(() => {
    const isLost = left.current && !editing && document.activeElement?.contains(area.current);
    if (left.current === "new" || isLost) area.current?.querySelector("button")?.focus();
    left.current = editing;
  }, [editing]);

  const alter = (change: (held: OptionDraft) => Partial<OptionDraft>) =>
    onChange((held) => held.map((one) => (one.key === key ? { ...one, ...change(one) } : one)));
  const put = (change: Partial<OptionDraft>) => alter(() => change);
  // Another reading of the menu may end while somebody works here: what it tells of the option stays.
  const type = (change: Partial<QueueOption>) =>
    alter((held) => ({ typed: { ...held.typed, ...change }, editing: true }));
  const edit = () => {
    put({ editing: true });
    onOpen(true);
  };
  // Another option above may close by this, and move what is being pressed.
  const showFields = () => afterPress(() => onOpen(true));

  const save = async () => {
    await sendNumbers();
    const saved = await saveQueueOption(typed, stored);
    put({ typed: saved, stored: saved });
    const complete = file ? await uploadOptionFile(saved, file) : saved;
    put({ typed: complete, stored: complete, file: undefined, editing: false });
  };

  // An option that was only added, and left without a word, is none.
  const written = stored ? typed !== stored : Boolean(typed.title || typed.message);
  const changed = editing && (written || Boolean(file));
  const underWay = useRef<Promise<boolean>>(undefined);
  /** One that is being saved already needs no second save. */
  const saveOnce = () => {
    // One that was stored without an answer is changed from then on, which needs no question.
    if (underWay.current) return underWay.current;
    const done = run(save, { action: stored ? "change" : "add", saves: true }).finally(() => {
      underWay.current = undefined;
    });
    underWay.current = done;
    return done;
  };
  const unsaved = useContext(UnsavedOptionsContext);
  useKeepPage(changed);
  useEffect(() => {
    if (!changed) return;
    unsaved.set(key, async () => {
      // Why not is told already, or was somebody's own choice.
      if (!(await saveOnce())) throw Object.assign(new Error("option not saved"), { __skipToast: true });
    });
    return () => void unsaved.delete(key);
  });

  /** The focus goes on beside an option that leaves, or else to the button that adds one. */
  const passFocus = () => {
    const option = area.current;
    if (!option?.contains(document.activeElement)) return;
    const beside = option.nextElementSibling ?? option.previousElementSibling ?? option.closest("section");
    beside?.querySelector<HTMLElement>("button, input")?.focus();
  };

  const remove = () =>
    run(
      async () => {
        if (stored) await removeOption(stored);
        passFocus();
        const left = withoutOption(menu, key);
        onChange((held) => withoutOption(held, key));
        await sendNumbers(left);
      },
      { action: "remove" },
    );

  const removeFile = async () => {
    const question = t("queueModal.confirmationModal.deleteTitle");
    if (!(await ask(question, t("queueModal.confirmationModal.deleteMessage")))) return;
    if (file) return put({ file: undefined });
    await run(
      async () => {
        await removeOptionFile(typed);
        const bare = { mediaPath: null, mediaName: null };
        alter(({ typed, stored = typed }) => {
          const kept = { ...stored, ...bare };
          // What else was typed has yet to be saved.
          return typed === stored
            ? { typed: kept, stored: kept, editing: false }
            : { typed: { ...typed, ...bare }, stored: kept };
        });
        toast.success(t("queueModal.toasts.deleted"));
      },
      { action: "file" },
    );
  };

  const fileName = file?.name ?? (typed.mediaPath && (typed.mediaName || typed.mediaPath));
  return (
    <li ref={area}>
      <div className={styles.row}>
        <span className={styles.number}>{typed.option}</span>
        {editing ? (
          <>
            <TextField
              size="small"
              fullWidth
              autoFocus
              placeholder="Título da opção"
              value={typed.title}
              onChange={({ target }) => type({ title: target.value })}
              onFocus={showFields}
              onKeyDown={(event) => {
                if (event.key !== "Enter" || event.nativeEvent.isComposing) return;
                // The form around it is the whole queue's.
                event.preventDefault();
                void saveOnce();
              }}
              slotProps={{ htmlInput: { "aria-label": "Título da opção" } }}
            />
            <TextField
              select
              size="small"
              label="Tipo da opção"
              className={styles.type}
              value={typed.queueType || "text"}
              onChange={({ target }) => type({ queueType: target.value as QueueOptionType })}
              onFocus={showFields}
            >
              {queueOptionTypes.map(({ value, label }) => (
                <MenuItem key={value} value={value}>
                  {label}
                </MenuItem>
              ))}
            </TextField>
            <RowAction icon={Save} label={`Salvar ${name}`} onClick={() => void saveOnce()} />
            {!fileName && (
              <RowAction
                icon={AttachFile}
                label={`Anexar arquivo a ${name}`}
                onClick={() => picker.current?.click()}
              />
            )}
            <RowAction icon={DeleteOutline} label={`Excluir ${name}`} onClick={() => void remove()} />
          </>
        ) : (
          <>
            <button type="button" className={styles.title} aria-expanded={open} onClick={() => onOpen(!open)}>
              {name}
            </button>
            <RowAction icon={Edit} label={`Editar ${name}`} onClick={edit} />
          </>
        )}
        <input
          ref={picker}
          type="file"
          hidden
          aria-label={`Arquivo de ${name}`}
          onChange={({ target }) => {
            const chosen = target.files?.[0];
            if (chosen) put({ file: chosen, editing: true });
            target.value = "";
          }}
        />
      </div>
      {seen && (
        <div className={styles.below} hidden={!open}>
          {editing && <QueueOptionTargets option={typed} onChange={type} />}
          {!editing && typed.message && (
            <button type="button" className={styles.message} onClick={edit}>
              {typed.message}
            </button>
          )}
          {fileName && (
            <p className={styles.file}>
              <AttachFile fontSize="small" />
              {fileName}
              {editing && (
                <RowAction
                  icon={DeleteOutline}
                  label={`Remover ${fileName}`}
                  onClick={() => void removeFile()}
                />
              )}
            </p>
          )}
          {stored && menuOf(stored)}
        </div>
      )}
    </li>
  );
}
