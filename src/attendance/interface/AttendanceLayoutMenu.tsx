interface Props {
  compact?: boolean;
  generic?: boolean;
  iconButton?: boolean;
  menuAnchor?: HTMLElement | null;
  onMenuClose?: () => void;
  mobile?: boolean;
}

export function AttendanceLayoutMenu(_props: Props) {
  return null;
}
