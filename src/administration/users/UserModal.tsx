interface Props {
  open: boolean;
  onClose: () => void;
  userId?: number | null;
}

export function UserModal(_props: Props) {
  return null;
}
