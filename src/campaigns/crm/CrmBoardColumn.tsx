/*
 * Draws one stage of the board as a column and takes in deals that are dropped on it. The
 * virtualizer decides which cards exist in the page, and useRowKeys gets both the full list and
 * the drawn part, so that the keyboard can go to a card that has yet to be scrolled into view.
 * Moves, openings and new deals are only reported upwards; the column keeps no deals of its own,
 * just whether something is being dragged over it.
 */
import Button from "@mui/material/Button";
import { useVirtualizer } from "@tanstack/react-virtual";
import { useRef, useState } from "react";
import { formatBrl, formatCount } from "../../core/format/numbers";
import { useRowKeys } from "../../core/kit/page/useRowKeys";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { groundOfWhite } from "../../core/theme/chosenColor";
import styles from "./CrmBoard.module.css";
import { CrmDealCard } from "./CrmDealCard";
import { amountOf, type CrmDeal, type CrmStage, draggedDeal } from "./crmDeal";

interface Props {
  stage: CrmStage;
  stages: CrmStage[];
  deals: CrmDeal[];
  isMoving: (id: number) => boolean;
  /** A card of the board was let go over this column. */
  onDrop: (dealId: number) => void;
  onMove: (deal: CrmDeal, stage: CrmStage) => void;
  onOpen: (id: number) => void;
  onNew: () => void;
}

/** One stage with its deals. Of a long column only the cards in view are drawn. */
export function CrmBoardColumn({ stage, stages, deals, isMoving, onDrop, onMove, onOpen, onNew }: Props) {
  "use no memo";
  const area = useRef<HTMLDivElement>(null);
  const [over, setOver] = useState(false);
  const virtualizer = useVirtualizer({
    count: deals.length,
    getScrollElement: () => area.current,
    // Keyed by deal, so a measured height stays with its card when others are added or removed
    // above it.
    getItemKey: (place) => deals[place]?.id ?? place,
    // Only a first guess in pixels; each drawn card is measured through measureElement, and its
    // real height replaces this.
    estimateSize: () => 176,
    gap: 8,
    overscan: 4,
  });
  const drawn = virtualizer.getVirtualItems();
  const { stop, listProps } = useRowKeys({
    rows: deals,
    drawn: drawn.flatMap(({ index }) => deals[index] ?? []),
    onShow: (place) => virtualizer.scrollToIndex(place),
  });
  // Counts the whole stage, including the cards that aren't drawn.
  const total = deals.reduce((sum, deal) => sum + amountOf(deal), 0);
  return (
    <section
      className={styles.column}
      data-over={over}
      aria-label={`Etapa ${stage.name}`}
      onDragOver={(event) => {
        // During a drag the browser shows only the types of the data, not its content, so the type
        // alone tells a card from a file or a piece of text.
        if (!event.dataTransfer.types.includes(draggedDeal)) return;
        // Without this the browser refuses the drop and onDrop never comes.
        event.preventDefault();
        setOver(true);
      }}
      onDragLeave={({ currentTarget, relatedTarget }) => {
        // The event also fires when the pointer passes from the column onto a card inside it; that
        // isn't leaving.
        if (!currentTarget.contains(relatedTarget as Node | null)) setOver(false);
      }}
      onDrop={(event) => {
        setOver(false);
        const id = Number(event.dataTransfer.getData(draggedDeal));
        // Missing data reads as an empty string, which becomes 0, and text that is no number
        // becomes NaN; both end here.
        if (!id) return;
        event.preventDefault();
        onDrop(id);
      }}
    >
      <header style={{ background: groundOfWhite(stage.color) ?? "#64748b" }}>
        <strong>{stage.name}</strong>
        <span>
          {formatCount(deals.length)} negócio(s) · {formatBrl(total)}
        </span>
      </header>
      {/* The keyboard reaches the cards themselves. */}
      <div ref={area} className={styles.cards}>
        {deals.length === 0 && <p className={styles.emptyColumn}>Arraste um negócio para cá</p>}
        <ul {...listProps} style={{ height: virtualizer.getTotalSize() }}>
          {drawn.map(({ index, key, start }) => {
            // The virtualizer counts deals.length entries, so the index lies within the list.
            const deal = deals[index]!;
            return (
              <li
                key={key}
                ref={virtualizer.measureElement}
                data-index={index}
                data-row={deal.id}
                style={{ transform: `translateY(${start}px)` }}
              >
                <RowBoundary record={deal}>
                  <CrmDealCard
                    deal={deal}
                    stop={deal.id === stop}
                    stages={stages}
                    moving={isMoving(deal.id)}
                    onMove={onMove}
                    onOpen={onOpen}
                  />
                </RowBoundary>
              </li>
            );
          })}
        </ul>
      </div>
      <Button size="small" color="inherit" onClick={onNew}>
        Adicionar um negócio
      </Button>
    </section>
  );
}
