import BlockOutlined from "@mui/icons-material/BlockOutlined";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Edit from "@mui/icons-material/Edit";
import KeyOutlined from "@mui/icons-material/KeyOutlined";
import LinkIcon from "@mui/icons-material/Link";
import PhoneForwarded from "@mui/icons-material/PhoneForwarded";
import PowerSettingsNew from "@mui/icons-material/PowerSettingsNew";
import SettingsPhone from "@mui/icons-material/SettingsPhone";
import StarBorder from "@mui/icons-material/StarBorder";
import TroubleshootOutlined from "@mui/icons-material/Troubleshoot";
import { backendMessage, failureStatus } from "../../core/http/failure";
import { toast } from "../../core/notify/toast";
import type { RecordAction } from "./ActionsButton";
import {
  activateExtension,
  activateLink,
  allowExternalCalls,
  diagnoseExtension,
  diagnoseLink,
  makeLinkPrimary,
  regenerateSecret,
  removeExtension,
  removeLink,
} from "./extensionService";
import type { ExtensionsScreen } from "./extensionsScreen";
import type { TelephonyDiagnostic } from "./telephonyDiagnostic";
import type { TelephonyExtension, UserExtensionLink } from "./telephonyExtension";

export interface Diagnosis {
  of: "ramal" | "vínculo";
  diagnostic: TelephonyDiagnostic | undefined;
}

interface Doing extends Pick<ExtensionsScreen, "act"> {
  onDiagnosis: (diagnosis: Diagnosis) => void;
  onEditExtension: (extension: TelephonyExtension) => void;
  onSipSettings: (extension: TelephonyExtension) => void;
  onLinkExtension: (extension: TelephonyExtension) => void;
  onEditLink: (link: UserExtensionLink) => void;
}

/** Removes an extension. One that somebody uses goes only after a second question. */
async function removeAsked(id: number): Promise<string> {
  try {
    await removeExtension(id);
    return "Ramal removido.";
  } catch (refusal) {
    const used = failureStatus(refusal) === 409;
    const question = `${backendMessage(refusal) || "Ramal vinculado."}\n\nDeseja remover mesmo assim?`;
    if (!used || !window.confirm(question)) throw refusal;
  }
  await removeExtension(id, true);
  return "Ramal removido com confirmação.";
}

/** What can be done with an extension or a link, in the order of their menus. */
export function extensionActions(doing: Doing) {
  const { act, onDiagnosis } = doing;

  const ofExtension = (record: TelephonyExtension): RecordAction[] => {
    const { id, extension, canDialExternal, active } = record;
    const to = (action: string) => ({ record: `extension ${id}`, action });
    return [
      { label: "Editar ramal", icon: Edit, onClick: () => doing.onEditExtension(record) },
      {
        label: "Configuração SIP do telefone",
        icon: SettingsPhone,
        onClick: () => doing.onSipSettings(record),
      },
      {
        label: "Testar registro / diagnóstico",
        icon: TroubleshootOutlined,
        onClick: () =>
          void act(to("diagnose"), async () =>
            onDiagnosis({ of: "ramal", diagnostic: await diagnoseExtension(id) }),
          ),
      },
      { label: "Vincular usuário", icon: LinkIcon, onClick: () => doing.onLinkExtension(record) },
      {
        label: "Regerar senha SIP/WebRTC",
        icon: KeyOutlined,
        onClick: () => {
          const question = `Regenerar a senha SIP/WebRTC do ramal ${extension}? A senha atual deixará de funcionar.`;
          if (!window.confirm(question)) return;
          void act(
            to("secret"),
            () => regenerateSecret(id),
            "Senha SIP/WebRTC regenerada e armazenada criptografada.",
          );
        },
      },
      {
        label: canDialExternal ? "Bloquear ligação externa" : "Liberar ligação externa",
        icon: canDialExternal ? BlockOutlined : PhoneForwarded,
        onClick: () =>
          void act(
            to("external calls"),
            () => allowExternalCalls(id, !canDialExternal),
            canDialExternal ? "Ligação externa bloqueada." : "Ligação externa liberada.",
          ),
      },
      {
        label: active ? "Inativar ramal" : "Ativar ramal",
        icon: PowerSettingsNew,
        onClick: () => {
          if (!window.confirm(`${active ? "Inativar" : "Ativar"} o ramal ${extension}?`)) return;
          void act(
            to("activate"),
            () => activateExtension(id, !active),
            active ? "Ramal inativado." : "Ramal ativado.",
          );
        },
      },
      {
        label: "Excluir ramal",
        icon: DeleteOutlined,
        danger: true,
        onClick: () => {
          const question = `Remover o ramal ${extension}? Esta ação exige confirmação e será auditada.`;
          if (!window.confirm(question)) return;
          void act(to("remove"), async () => toast.success(await removeAsked(id)));
        },
      },
    ];
  };

  const ofLink = (link: UserExtensionLink): RecordAction[] => {
    const { id, active, user, userId, extension } = link;
    const to = (action: string) => ({ record: `link ${id}`, action });
    return [
      { label: "Editar vínculo", icon: Edit, onClick: () => doing.onEditLink(link) },
      {
        label: "Diagnóstico do vínculo",
        icon: TroubleshootOutlined,
        onClick: () =>
          void act(to("diagnose"), async () =>
            onDiagnosis({ of: "vínculo", diagnostic: await diagnoseLink(id) }),
          ),
      },
      {
        label: "Definir como principal",
        icon: StarBorder,
        onClick: () => void act(to("primary"), () => makeLinkPrimary(id), "Ramal principal atualizado."),
      },
      {
        label: active ? "Inativar vínculo" : "Ativar vínculo",
        icon: PowerSettingsNew,
        onClick: () => {
          if (!window.confirm(`${active ? "Inativar" : "Ativar"} este vínculo?`)) return;
          void act(
            to("activate"),
            () => activateLink(id, !active),
            active ? "Vínculo inativado." : "Vínculo ativado.",
          );
        },
      },
      {
        label: "Remover vínculo",
        icon: DeleteOutlined,
        danger: true,
        onClick: () => {
          const question = `Remover vínculo do usuário ${user?.name || userId} com o ramal ${extension?.extension ?? ""}?`;
          if (window.confirm(question)) void act(to("remove"), () => removeLink(id), "Vínculo removido.");
        },
      },
    ];
  };

  return { ofExtension, ofLink };
}
