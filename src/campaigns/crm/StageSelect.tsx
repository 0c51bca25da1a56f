import { useRef, useState } from "react";
import type { CrmDeal, CrmStage } from "./crmDeal";

interface Props {
  deal: CrmDeal;
  name: string;
  stages: CrmStage[];
  /** Tab leads to its card. */
  stop: boolean;
  /** The deal is on its way to another stage. */
  moving: boolean;
  onMove: (deal: CrmDeal, stage: CrmStage) => void;
}

/** A key changes a closed select at once; what is chosen in its list comes later. */
const atOnce = 100;

/**
 * Moves a deal by keyboard and by touch, with the browser's own select. Its arrows only choose: the deal goes when
 * Enter is pressed or the select is left, and not through every stage on the way.
 */
export function StageSelect({ deal, name, stages, stop, moving, onMove }: Props) {
  const [picked, setPicked] = useState<number | null>(null);
  const steppedAt = useRef(-atOnce);
  const send = (id: number) => {
    setPicked(null);
    const stage = stages.find((one) => one.id === id);
    if (stage) onMove(deal, stage);
  };
  return (
    <select
      aria-label={`Mover ${name}`}
      tabIndex={stop ? 0 : -1}
      // Not disabled, which would take the focus away.
      aria-disabled={moving}
      value={picked ?? deal.stageId ?? ""}
      onKeyDown={(event) => {
        const chooses = event.key === "Enter" || event.key === " ";
        steppedAt.current = chooses ? -atOnce : event.timeStamp;
        if (event.key === "Escape") setPicked(null);
        if (event.key !== "Enter" || picked === null) return;
        event.preventDefault();
        send(picked);
      }}
      onChange={({ target, timeStamp }) => {
        const id = Number(target.value);
        if (timeStamp - steppedAt.current < atOnce) setPicked(id);
        else send(id);
      }}
      onBlur={() => {
        if (picked !== null) send(picked);
      }}
    >
      {stages.map((stage) => (
        <option key={stage.id} value={stage.id}>
          {stage.name}
        </option>
      ))}
    </select>
  );
}
