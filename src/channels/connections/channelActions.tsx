/*
 * Works out the buttons and menu entries for the card of an official channel or a web widget.
 * Building them sends nothing: requests start from the click handlers and go through run, while
 * dialogs open through show. Deleting asks first, then sends, and only after a success tells the
 * page to drop the card. Entries that need an address or a code are left as an empty value when
 * the record has none.
 */
import CodeIcon from "@mui/icons-material/Code";
import CopyIcon from "@mui/icons-material/ContentCopy";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import EditIcon from "@mui/icons-material/EditOutlined";
import LinkIcon from "@mui/icons-material/Link";
import LogsIcon from "@mui/icons-material/ReceiptLongOutlined";
import TestIcon from "@mui/icons-material/WifiTetheringOutlined";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { toast } from "../../core/notify/toast";
import { removeOfficialChannel, testOfficialChannel } from "../official/officialChannelService";
import { removeWidget } from "../widgets/webchatService";
import type { CardActions, CardMeans } from "./cardActions";
import type { CardStatus } from "./cardStatus";
import type { OfficialChannel } from "./officialChannel";
import type { WebchatWidget } from "./webchatWidget";

export function officialChannelActions(
  channel: OfficialChannel,
  status: CardStatus,
  { show, ask, run, reload, onRemoved }: CardMeans,
): CardActions {
  const { id, name, webhookUrl } = channel;
  // Passing the record along is what makes the dialog an edit of this channel; the type alone
  // would leave it without one.
  const edit = () => show({ official: { channel: channel.channelType, record: channel } });

  const test = async () => {
    // The result isn't looked at, so the list is read again after a false outcome as well as a
    // true one.
    await run(
      async () => {
        // A rejected test leaves the job here, so the success message can't appear for it.
        await testOfficialChannel(id);
        toast.success("Conexão validada");
      },
      { action: "test" },
    );
    // The back end has noted how the test went.
    reload();
  };
  const remove = async () => {
    const warning = `A conexão "${name}" deixa de receber e enviar mensagens.`;
    // Each step ends the chain on a falsy answer. Nothing is sent without a yes, and the card
    // stays on the page unless run reports success.
    if (!(await ask("Excluir conexão?", warning))) return;
    if (!(await run(() => removeOfficialChannel(id), { action: "remove" }))) return;
    toast.success("Conexão excluída");
    onRemoved();
  };
  return {
    primary:
      status === "online"
        ? { label: "Gerenciar", onClick: edit }
        : { label: "Configurar", contained: true, onClick: edit },
    menu: [
      { label: "Editar credenciais e webhook", icon: <EditIcon />, onClick: edit },
      { label: "Testar conexão", icon: <TestIcon />, onClick: () => void test() },
      webhookUrl && {
        label: "Copiar URL do webhook",
        icon: <CopyIcon />,
        onClick: () => void copyToClipboard(webhookUrl),
      },
      { label: "Ver logs", icon: <LogsIcon />, onClick: () => show({ logs: true }) },
      { label: "Excluir", icon: <DeleteIcon />, danger: true, onClick: () => void remove() },
    ],
  };
}

export function widgetActions(
  widget: WebchatWidget,
  status: CardStatus,
  { show, ask, run, onRemoved }: CardMeans,
): CardActions {
  const { id, name, widgetUrl, scriptCode, iframeCode } = widget;
  // The main button and the menu entry share this handler, so both open the same dialog on the
  // same record.
  const edit = () => show({ widget: { record: widget } });

  const remove = async () => {
    if (!(await ask("Excluir WebRare?", `O rare "${name}" deixa de funcionar nos sites e links.`))) return;
    // The message and onRemoved wait for this result; called earlier, they would drop a widget
    // that still exists.
    if (!(await run(() => removeWidget(id), { action: "remove" }))) return;
    toast.success("WebRare excluído");
    onRemoved();
  };
  return {
    primary: { label: status === "published" ? "Gerenciar" : "Configurar", onClick: edit },
    secondary: [
      widgetUrl && {
        label: "Copiar link",
        icon: <LinkIcon />,
        // The query is added with its own question mark, so widgetUrl has to come without one.
        onClick: () => void copyToClipboard(`${widgetUrl}?m=link`),
      },
      scriptCode && {
        label: "Código do site",
        icon: <CodeIcon />,
        onClick: () => void copyToClipboard(scriptCode),
      },
    ],
    menu: [
      { label: "Editar WebRare", icon: <EditIcon />, onClick: edit },
      { label: "Links e QR Code", icon: <LinkIcon />, onClick: () => show({ links: widget }) },
      iframeCode && {
        label: "Copiar iframe",
        icon: <CopyIcon />,
        onClick: () => void copyToClipboard(iframeCode),
      },
      { label: "Excluir", icon: <DeleteIcon />, danger: true, onClick: () => void remove() },
    ],
  };
}
