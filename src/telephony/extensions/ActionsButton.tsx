import type { SvgIconComponent } from "@mui/icons-material";
import MoreVert from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { ActionMenu } from "../../core/kit/show/ActionMenu";

export interface RecordAction {
  label: string;
  icon: SvgIconComponent;
  /** It deletes something. */
  danger?: boolean;
  onClick: () => void;
}

interface Props {
  /** Which record the actions are for, told to those who don't see the row. */
  name: string;
  actions: RecordAction[];
  disabled?: boolean;
}

/** More than a row of buttons could hold: what can be done with a record, in a menu. */
export function ActionsButton({ name, actions, disabled }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  return (
    <>
      <IconButton
        size="small"
        title="Ações"
        aria-label={`Ações de ${name}`}
        aria-haspopup="menu"
        disabled={disabled}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <MoreVert fontSize="small" />
      </IconButton>
      <ActionMenu
        anchor={anchor}
        entries={actions.map(({ icon: Icon, ...action }) => ({ ...action, icon: <Icon fontSize="small" /> }))}
        onClose={() => setAnchor(null)}
      />
    </>
  );
}
