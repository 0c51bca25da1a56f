/*
 * Gathers the composer's less frequent actions in a menu: switching the signature, when focused is
 * set, and transcribing the last audio. Both are carried out by the owner, while the menu keeps
 * only whether it is open. When it has closed, the focus goes to the text field instead of back to
 * the button.
 */
import UncheckedIcon from "@mui/icons-material/CheckBoxOutlineBlank";
import CheckedIcon from "@mui/icons-material/CheckBoxOutlined";
import ActionsIcon from "@mui/icons-material/MoreHoriz";
import TranscribeIcon from "@mui/icons-material/RecordVoiceOverOutlined";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import { t } from "../../core/i18n/t";
import { useMenu } from "../../core/kit/show/useMenu";

interface Props {
  /**
   * Adds the signature entry to the menu and colours the button.
   */
  focused: boolean;
  signMessage: boolean;
  onToggleSignature: () => void;
  disabled: boolean;
  /** One of the actions is running. */
  sending: boolean;
  onTranscribeLastAudio: () => void;
  focusField: () => void;
}

export function MessageActionsMenu(props: Props) {
  const { focused, signMessage, disabled, sending, focusField } = props;
  const [button, menu] = useMenu();
  // Work that begins while the menu is open closes it too, since its open state is joined with
  // this.
  const idle = !disabled && !sending;
  const close = menu.onClose;
  const transcribe = () => {
    // Closing comes first and happens in any case; the action starts only when nothing else runs.
    // The signature entry does not close the menu, so its changed tick can be seen.
    close();
    if (idle) props.onTranscribeLastAudio();
  };
  const SignIcon = signMessage ? CheckedIcon : UncheckedIcon;
  // The span receives the pointer for the tooltip, because a disabled button gives off no events.
  // Restoring the focus is switched off and the field takes it once the closing transition has
  // ended, for until then the menu holds the focus within itself.
  return (
    <>
      <Tooltip title={sending ? "Executando ação..." : "Ações de mensagem"}>
        <span>
          <IconButton
            aria-label={sending ? "Executando ação..." : "Ações de mensagem"}
            {...button}
            color={focused ? "primary" : "default"}
            disabled={!idle}
          >
            <ActionsIcon />
          </IconButton>
        </span>
      </Tooltip>
      <Menu
        {...menu}
        open={menu.open && idle}
        disableRestoreFocus
        anchorOrigin={{ vertical: "top", horizontal: "left" }}
        transformOrigin={{ vertical: "bottom", horizontal: "left" }}
        slotProps={{ transition: { onExited: focusField } }}
      >
        {focused && (
          <MenuItem role="menuitemcheckbox" aria-checked={signMessage} onClick={props.onToggleSignature}>
            <ListItemIcon>
              <SignIcon fontSize="small" color={signMessage ? "primary" : undefined} />
            </ListItemIcon>
            <ListItemText>{t("messagesInput.signMessage")}</ListItemText>
          </MenuItem>
        )}
        <MenuItem onClick={transcribe}>
          <ListItemIcon>
            <TranscribeIcon fontSize="small" />
          </ListItemIcon>
          <ListItemText secondary="Coloca o texto no campo de resposta">
            Transcrever último áudio
          </ListItemText>
        </MenuItem>
      </Menu>
    </>
  );
}
