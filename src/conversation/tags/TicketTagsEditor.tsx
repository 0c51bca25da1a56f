/*
 * Shows a conversation's tags in one of two layouts: the bare tag box in a panel, or a compact row
 * of chips whose box opens in a popover. Both take their tags and their `change` function from
 * `useTicketTags`, so removing a chip and editing in the box pass through the same queue.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import Popover from "@mui/material/Popover";
import Skeleton from "@mui/material/Skeleton";
import type { Tag } from "../../administration/tags/tag";
import type { Ticket } from "../../attendance/tickets/ticket";
import { dropRecord } from "../../core/data/records";
import { t } from "../../core/i18n/t";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { useMenu } from "../../core/kit/show/useMenu";
import { safeColor } from "../../core/theme/chosenColor";
import styles from "./TicketTagsEditor.module.css";
import { useTicketTags } from "./useTicketTags";

/**
 * The box's code is loaded when it is first rendered; until then a skeleton of 40 pixels holds its
 * place.
 */
const TagBox = lazyPanel(
  () => import("./TagBox").then((module) => module.TagBox),
  <Skeleton variant="rounded" height={40} />,
);

interface Props {
  ticket: Ticket;
  /**
   * Gets the full list after each change that was stored, not when the change is made.
   */
  onStored: (tags: Tag[]) => void;
  /** One row with the tags; the box opens from a button. */
  compact?: boolean;
}

function Editor({ ticket, onStored, compact = false }: Props) {
  // Called before the layouts part, as hooks must run in the same order on each render.
  const { tags, change } = useTicketTags(ticket, onStored);
  const [button, menu] = useMenu();
  if (!compact) {
    return (
      <div className={styles.panel}>
        <TagBox tags={tags} onChange={change} aside />
      </div>
    );
  }
  return (
    <div className={styles.row}>
      <strong>Tags:</strong>
      <Button size="small" startIcon={<AddIcon />} {...button} aria-haspopup="dialog">
        {t("attendanceInterface.addTag")}
      </Button>
      {tags.map((tag) => (
        <Chip
          key={tag.id}
          size="small"
          variant="outlined"
          label={tag.name}
          style={{ borderColor: safeColor(tag.color) }}
          onDelete={() => change((held) => dropRecord(held, tag.id))}
        />
      ))}
      <Popover {...menu} anchorOrigin={{ vertical: "bottom", horizontal: "left" }}>
        <div className={styles.box}>
          <TagBox tags={tags} onChange={change} autoFocus />
        </div>
      </Popover>
    </div>
  );
}

/** Shows a conversation's tags and changes them at once. */
export function TicketTagsEditor(props: Props) {
  // The key gives each conversation its own state. Without it, a ticket that brings no tags would
  // go on showing those of the ticket before it, because `followRecord` keeps the held ones then.
  return <Editor key={props.ticket.id} {...props} />;
}
