interface Props {
  iconOnly?: boolean;
}

export function LanguageSelector(_props: Props) {
  return null;
}
