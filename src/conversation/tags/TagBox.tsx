/*
 * Lets an agent pick, remove or type tags in one box. The held tags belong to the parent; the box
 * keeps only the typed text and the list of known tags. Picks and removals arrive as a full list
 * of tags, while a typed name arrives as a text among them and is first looked up, then created if
 * it is new. Changes go to the parent as edit functions.
 */
import CheckIcon from "@mui/icons-material/Check";
import Autocomplete from "@mui/material/Autocomplete";
import Chip from "@mui/material/Chip";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { Tag } from "../../administration/tags/tag";
import { createTag, listTags } from "../../administration/tags/tagService";
import { mergePage, sameId } from "../../core/data/records";
import { useChoices } from "../../core/data/useChoices";
import { useSave } from "../../core/data/useSave";
import { normalizeSearchText } from "../../core/format/searchText";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { chosenGround, safeColor } from "../../core/theme/chosenColor";
import styles from "./TicketTagsEditor.module.css";

interface Props {
  tags: Tag[];
  /**
   * Gets a function to apply to the tags held at that moment. A tag whose creation takes a while
   * is thus added to the current tags, not to those from when it was typed.
   */
  onChange: (edit: (tags: Tag[]) => Tag[]) => void;
  autoFocus?: boolean;
  /** Sets the options a little aside, where the box stands at the edge of a panel. */
  aside?: boolean;
}

/** Chooses among the company's tags, and makes a new one of a name that is typed. */
export function TagBox({ tags, onChange, autoFocus = false, aside = false }: Props) {
  const [text, setText] = useState("");
  const { run } = useSave();
  const list = useChoices("tag", "tags", listTags, { report: false });
  const { data, loading, setData } = list;

  // Empties the field at once, so the next name can be typed while this one is being created.
  const create = async (name: string) => {
    setText("");
    const work = async () => {
      const tag = await createTag({ name });
      // The new tag also joins the options, so typing its name again finds it instead of creating
      // a second one.
      setData((known = []) => mergePage(known, [tag]));
      onChange((held) => mergePage(held, [tag]));
    };
    // After a failure the name returns to the field, unless something else has been typed there
    // meanwhile.
    if (!(await run(work, { record: name }))) setText((typed) => typed || name);
  };
  /** Whoever types a tag's name means that tag. Until they are read, nobody knows whether there is one. */
  const enter = (name: string) => {
    // Both names are normalised before they are compared. While the list is unread `data` is
    // undefined, so nothing is found and nothing is created; the typed text stays for another try.
    const known = data?.find((tag) => normalizeSearchText(tag.name) === normalizeSearchText(name));
    if (known) {
      setText("");
      onChange((held) => mergePage(held, [known]));
    } else if (data && name) void create(name);
  };
  // With `freeSolo`, confirming typed text puts a plain string into the list next to the tags. If
  // there is none, a tag was picked or removed, and the list replaces the held one as it is.
  const choose = (chosen: (Tag | string)[]) => {
    const name = chosen.find((one) => typeof one === "string");
    if (name === undefined) {
      setText("");
      onChange(() => chosen as Tag[]);
    } else enter(name.trim());
  };
  return (
    <>
      <Autocomplete<Tag, true, false, true>
        multiple
        freeSolo
        size="small"
        options={data ?? []}
        loading={loading}
        loadingText="Carregando…"
        value={tags}
        inputValue={text}
        getOptionLabel={(option) => (typeof option === "string" ? option : option.name)}
        getOptionKey={(option) => (typeof option === "string" ? option : option.id)}
        isOptionEqualToValue={(option, tag) => typeof tag !== "string" && sameId(option.id, tag.id)}
        onInputChange={(_event, typed, reason) => {
          // Autocomplete also reports changes of its own, such as a reset after a choice.
          // Following those would wipe a name that `enter` could not settle yet, so the field is
          // emptied by the handlers above instead.
          if (reason === "input" || reason === "clear") setText(typed);
        }}
        onChange={(_event, chosen) => choose(chosen)}
        onKeyDown={(event) => {
          // Whoever holds the key down is deleting what was typed, and takes no tags with it.
          event.defaultMuiPrevented = event.key === "Backspace" && event.repeat && !text;
        }}
        renderValue={(chosen, itemProps) =>
          (chosen as Tag[]).map((tag, place) => {
            // React wants `key` given directly, not spread with the other props. Those carry what
            // the chip needs to be deleted and focused.
            const { key, ...props } = itemProps({ index: place });
            return (
              <Chip
                key={key}
                {...props}
                size="small"
                variant="outlined"
                label={tag.name.toUpperCase()}
                className={styles.chosen}
                style={chosenGround(tag.color)}
              />
            );
          })
        }
        renderOption={({ key, ...props }, { name, color }, { selected }) => (
          <li key={key} {...props}>
            <span className={styles.color} style={{ background: safeColor(color) }} />
            <span className={styles.name}>{name}</span>
            {selected && <CheckIcon fontSize="small" color="primary" />}
          </li>
        )}
        renderInput={(params) => (
          <TextField {...params} placeholder="Tags" autoFocus={autoFocus} aria-label="Tags" />
        )}
        slotProps={{
          popper: {
            placement: "bottom-start",
            ...(aside && {
              style: { width: "min(400px, calc(100vw - 24px))" },
              modifiers: [{ name: "offset", options: { offset: [12, 0] } }],
            }),
          },
        }}
      />
      <LoadNotice small of={list} unread="Não foi possível carregar as tags." />
    </>
  );
}
