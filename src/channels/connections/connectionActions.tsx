/*
 * Decides what a WhatsApp connection's card offers, from its status, from how it is connected and
 * from whether the user may edit. One function gives the single main button, the other the whole
 * menu; both share resume for bringing a session back. Handlers either open a dialog through show
 * or send a request through run, and those that would end a working session or delete the
 * connection ask first.
 */
import HybridIcon from "@mui/icons-material/AltRoute";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import EditIcon from "@mui/icons-material/EditOutlined";
import DisconnectIcon from "@mui/icons-material/LinkOff";
import CodeIcon from "@mui/icons-material/PinOutlined";
import QrCodeIcon from "@mui/icons-material/QrCode2";
import RetryIcon from "@mui/icons-material/Replay";
import SyncIcon from "@mui/icons-material/SyncOutlined";
import { toast } from "../../core/notify/toast";
import type { CardActions, CardButton, CardMeans } from "./cardActions";
import type { CardStatus } from "./cardStatus";
import { isOfficialConnection, isQrConnection } from "./connectionProvider";
import { removeConnection, syncFlows } from "./connectionService";
import { endSession, resumeSession } from "./sessionService";
import type { Whatsapp } from "./whatsapp";

/**
 * The action name has to match the one that the main button gives to isRunning; otherwise a resume
 * would run without the button showing it.
 */
const resume = ({ id }: Whatsapp, { run }: CardMeans) =>
  run(
    async () => {
      await resumeSession(id);
      toast.info("Conectando...");
    },
    { action: "resume" },
  );

/** The next thing to do with a connection as it stands. */
export function connectionPrimaryAction(
  connection: Whatsapp,
  status: CardStatus,
  means: CardMeans,
): CardButton | undefined {
  const { mayEdit, show, isRunning } = means;
  // A session's status comes here as online, qr, connecting or offline, so for connections the
  // default branch means offline.
  switch (status) {
    case "online":
      // Somebody who may not edit gets no main button on a working connection. The other states
      // don't look at mayEdit, so such a user can still bring a connection back.
      return mayEdit
        ? { label: "Gerenciar", onClick: () => show({ connection: { id: connection.id } }) }
        : undefined;
    case "qr":
      return { label: "Ver QR Code", contained: true, onClick: () => show({ qrCode: { of: connection } }) };
    case "connecting":
      return { label: "Conectando...", disabled: true };
    default:
      // A paired connection first opens a dialog about how to connect; any other has no code to
      // scan and resumes at once.
      return isQrConnection(connection)
        ? { label: "Conectar", contained: true, onClick: () => show({ connect: connection }) }
        : {
            label: "Reconectar",
            contained: true,
            loading: isRunning("resume"),
            onClick: () => void resume(connection, means),
          };
  }
}

export function connectionMenuItems(
  connection: Whatsapp,
  name: string,
  status: CardStatus,
  means: CardMeans,
): CardActions["menu"] {
  const { mayEdit, show, pairAnew, ask, run, onRemoved } = means;
  const { id } = connection;
  const paired = isQrConnection(connection);
  const online = status === "online";

  const sync = () =>
    run(
      async () => {
        // The default covers a missing message and the || below an empty one. A sync that reports
        // no success still resolves, and shows as a warning.
        const { success, message = "" } = await syncFlows(id);
        toast[success ? "success" : "warning"](message || "Sincronização de fluxos concluída.");
      },
      // It takes minutes, for which the session doesn't wait.
      { record: `flows of ${id}`, action: "sync" },
    );
  const ending = "A sessão será encerrada e será preciso ler o QR Code de novo.";
  /** A connection that works is gone for everybody until somebody has scanned the new code. */
  const pair = async () => {
    // The question is skipped when the connection isn't online, as no working session is lost
    // then. pairAnew opens the QR dialog itself, so nothing has to be shown here.
    if (!online || (await ask("Gerar novo QR Code?", ending))) await pairAnew(connection);
  };
  const disconnect = async () => {
    if (!(await ask("Desconectar WhatsApp?", ending))) return;
    await run(
      async () => {
        await endSession(id);
        toast.success("Desconectado");
      },
      { action: "disconnect" },
    );
  };
  const remove = async () => {
    if (!(await ask("Excluir conexão?", `A conexão "${name}" será excluída.`))) return;
    // A falsy result stops here, so the card stays when the deletion didn't succeed.
    if (!(await run(() => removeConnection(id), { action: "remove" }))) return;
    toast.success("Conexão excluída");
    onRemoved();
  };

  // Conditions that fail leave false in the list, which the Offered type allows and the offered
  // helper filters out. For a paired, offline connection and a user who may not edit, four entries
  // remain: new QR code, connect by code, try again and sync flows.
  return [
    mayEdit && {
      label: "Editar conexão",
      icon: <EditIcon />,
      onClick: () => show({ connection: { id } }),
    },
    paired && {
      label: "Gerar novo QR Code",
      icon: <QrCodeIcon />,
      onClick: () => void pair(),
    },
    paired && {
      label: "Conectar por código",
      icon: <CodeIcon />,
      onClick: () => show({ pairingCode: connection }),
    },
    paired &&
      !online && {
        label: "Tentar conectar novamente",
        icon: <RetryIcon />,
        onClick: () => void resume(connection, means),
      },
    mayEdit &&
      isOfficialConnection(connection) && {
        label: "Envio por QR (modo híbrido)",
        icon: <HybridIcon />,
        // This official connection is the anchor, the side that refers to the paired connection
        // sending for it.
        onClick: () => show({ hybrid: { anchorId: id } }),
      },
    { label: "Sincronizar fluxos", icon: <SyncIcon />, onClick: () => void sync() },
    mayEdit && online && { label: "Desconectar", icon: <DisconnectIcon />, onClick: () => void disconnect() },
    mayEdit && {
      label: "Excluir conexão",
      icon: <DeleteIcon />,
      danger: true,
      onClick: () => void remove(),
    },
  ];
}
