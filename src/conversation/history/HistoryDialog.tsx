interface Props {
  /** The dialog is open while it is set. */
  refId: number | string | null;
  mode?: "active" | "finished";
  activeTicketId?: number;
  onClose: () => void;
  canPdf?: boolean;
}

export function HistoryDialog(_props: Props) {
  return null;
}
