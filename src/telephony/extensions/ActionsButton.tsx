import type { SvgIconComponent } from "@mui/icons-material";
import MoreVert from "@mui/icons-material/MoreVert";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { useMenu } from "../../core/kit/show/useMenu";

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
  /** Something is done with the record at this moment. */
  busy: boolean;
}

/** More than a row of buttons could hold: what can be done with a record, in a menu. */
export function ActionsButton({ name, actions, busy }: Props) {
  const [button, menu] = useMenu();
  return (
    <>
      <IconButtonWithSpinner
        size="small"
        title="Ações"
        aria-label={`Ações de ${name}`}
        {...button}
        loading={busy}
      >
        <MoreVert fontSize="small" />
      </IconButtonWithSpinner>
      <ActionMenu
        {...menu}
        entries={actions.map(({ icon: Icon, ...action }) => ({ ...action, icon: <Icon fontSize="small" /> }))}
      />
    </>
  );
}
