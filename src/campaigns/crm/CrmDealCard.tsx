/*
 * Draws one deal as a draggable card: a large button that opens the deal, and under it a select
 * for its stage. The deal can change stage by two ways. Dragging only puts the id into the drag
 * data for whoever takes the drop, while the select is handed `onMove`. The card keeps no state of
 * its own; `stop` and `moving` come from the parent and are passed on to the select as well.
 */
import { formatDateTime } from "../../core/format/dates";
import { formatBrl } from "../../core/format/numbers";
import { NameAvatar } from "../../core/kit/show/NameAvatar";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import styles from "./CrmDealCard.module.css";
import { CrmDealOriginLine } from "./CrmDealOriginLine";
import { type CrmDeal, type CrmStage, draggedDeal, isPast, leadTemperature } from "./crmDeal";
import { StageSelect } from "./StageSelect";

interface Props {
  deal: CrmDeal;
  stages: CrmStage[];
  /** Tab leads here; the column's other cards are reached from it by arrow keys. */
  stop: boolean;
  /** It is on its way to another stage. */
  moving: boolean;
  onMove: (deal: CrmDeal, stage: CrmStage) => void;
  onOpen: (id: number) => void;
}

/** A deal on the board. */
export function CrmDealCard({ deal, stages, stop, moving, onMove, onOpen }: Props) {
  const { id, title, contactName, product, nextActionAt, nextActionNote, ownerName } = deal;
  // May come back empty, and then the head shows the name alone.
  const temperature = leadTemperature(deal);
  // `||` rather than `??`, so that an empty title is passed over too: title "" with contact "Ana"
  // gives "Ana". The select gets the same name.
  const name = title || contactName || "Sem título";
  return (
    <article
      className={styles.card}
      data-deal={id}
      data-moving={moving}
      draggable={!moving}
      onDragStart={({ dataTransfer }) => {
        // Drag data holds text, so id 42 travels as "42". The receiver has to read it under the
        // same `draggedDeal` key and turn it back into a number.
        dataTransfer.setData(draggedDeal, String(id));
        dataTransfer.effectAllowed = "move";
      }}
    >
      <button type="button" className={styles.open} tabIndex={stop ? 0 : -1} onClick={() => onOpen(id)}>
        <span className={styles.cardHead}>
          <strong>{name}</strong>
          {temperature && (
            <StatusBadge tone={temperature.tone} title={`Lead ${temperature.label.toLowerCase()}`}>
              {temperature.label}
            </StatusBadge>
          )}
        </span>
        <span>{[contactName, product].filter(Boolean).join(" · ") || "—"}</span>
        <CrmDealOriginLine deal={deal} />
        <span className={styles.next} data-late={isPast(nextActionAt)}>
          {nextActionAt
            ? `⏰ ${nextActionNote ? `${nextActionNote} · ` : ""}${formatDateTime(nextActionAt)}`
            : "Sem tarefa"}
        </span>
        <span className={styles.owner}>
          {ownerName && <NameAvatar name={ownerName} size={22} />}
          <span>{ownerName || "sem responsável"}</span>
          <strong>{formatBrl(deal.value)}</strong>
        </span>
      </button>
      <StageSelect deal={deal} name={name} stages={stages} stop={stop} moving={moving} onMove={onMove} />
    </article>
  );
}
