interface Props {
  open: boolean;
  onClose: () => void;
  scheduleId?: number | null;
  contactId?: number | null;
}

export function ScheduleModal(_props: Props) {
  return null;
}
