interface Props {
  open: boolean;
  onClose: () => void;
  scheduleId?: number | null;
  /** The contact that a new schedule begins with. */
  contactId?: number | null;
  /** Called after a save. */
  reload?: () => void;
}

export function ScheduleModal(_props: Props) {
  return null;
}
