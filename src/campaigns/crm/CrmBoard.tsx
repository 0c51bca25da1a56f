import AddIcon from "@mui/icons-material/Add";
import { useLayoutEffect, useRef } from "react";
import { formerRows } from "../../core/kit/show/formerRows";
import styles from "./CrmBoard.module.css";
import { CrmBoardColumn } from "./CrmBoardColumn";
import type { CrmDeal, CrmPipeline, CrmStage } from "./crmDeal";

interface Props {
  pipeline: CrmPipeline;
  deals: CrmDeal[];
  /** They answer former filters. */
  former: boolean;
  /** Whether a deal is on its way to another stage. */
  isMoving: (id: number) => boolean;
  onMove: (deal: CrmDeal, stage: CrmStage) => void;
  onOpen: (id: number) => void;
  /** Begins a deal in this stage. */
  onNew: (stageId: number) => void;
  /** Edits the stages, for those who may. */
  onStages?: () => void;
}

/** A column for each stage; deals are dragged from one to another, or sent there by the select on their card. */
export function CrmBoard({ pipeline, deals, former, isMoving, onMove, onOpen, onNew, onStages }: Props) {
  const board = useRef<HTMLElement>(null);
  /** The deal that the keyboard sent on, as it was. */
  const sent = useRef<CrmDeal>(null);
  // Its card stands in another column by then, or nowhere; the keyboard goes on from there, not from the next card of
  // its former column.
  useLayoutEffect(() => {
    const { id, stageId } = sent.current ?? {};
    if (!id || deals.some((deal) => deal.id === id && deal.stageId === stageId)) return;
    sent.current = null;
    if (document.activeElement !== document.body) return;
    const select = board.current?.querySelector<HTMLElement>(`[data-deal="${id}"] select`);
    (select ?? board.current)?.focus();
  }, [deals]);

  const stages = pipeline.stages ?? [];
  const byStage = new Map(stages.map(({ id }) => [id, [] as CrmDeal[]]));
  for (const deal of deals) byStage.get(deal.stageId ?? 0)?.push(deal);
  return (
    <section
      ref={board}
      tabIndex={-1}
      {...formerRows(former)}
      className={styles.board}
      aria-label="Quadro do CRM"
    >
      {stages.map((stage) => (
        <CrmBoardColumn
          key={stage.id}
          stage={stage}
          stages={stages}
          deals={byStage.get(stage.id) ?? []}
          isMoving={isMoving}
          onDrop={(id) => {
            const deal = deals.find((one) => one.id === id);
            if (deal) onMove(deal, stage);
          }}
          onMove={(deal, to) => {
            sent.current = document.activeElement?.matches("select:focus-visible") ? deal : null;
            onMove(deal, to);
          }}
          onOpen={onOpen}
          onNew={() => onNew(stage.id)}
        />
      ))}
      {onStages && (
        <button type="button" className={styles.addStage} onClick={onStages}>
          <AddIcon fontSize="small" /> Adicionar etapa
        </button>
      )}
    </section>
  );
}
