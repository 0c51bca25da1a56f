/*
 * Builds the row menus of the extension and link tables. Some entries only open a form or a dialog
 * through the callbacks in Doing; the others save through act, most of them after a question. A
 * save is named by record and action, and where the result can be foretold it brings a patch that
 * changes the lists before the reload has answered. The entries close over the record they were
 * built from, so they have to be built again whenever the row changes.
 */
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
import { dropRecord } from "../../core/data/records";
import { backendMessage, failureStatus } from "../../core/http/failure";
import type { Ask } from "../../core/kit/page/useAsk";
import { toast } from "../../core/notify/toast";
import type { RecordAction } from "./ActionsButton";
import type { Examined } from "./DiagnosticDialog";
import {
  activateExtension,
  activateLink,
  allowExternalCalls,
  type ExtensionsScreenData,
  makeLinkPrimary,
  regenerateSecret,
  removeExtension,
  removeLink,
} from "./extensionService";
import type { ExtensionsScreen } from "./extensionsScreen";
import type { TelephonyExtension, UserExtensionLink } from "./telephonyExtension";

/**
 * Of these, act saves and ask puts a question; the callbacks merely hand over what was clicked,
 * and opening something for it is up to whoever supplies them.
 */
export interface Doing extends Pick<ExtensionsScreen, "act"> {
  ask: Ask;
  onExamine: (examined: Examined) => void;
  onEditExtension: (extension: TelephonyExtension) => void;
  onSipSettings: (extension: TelephonyExtension) => void;
  onLinkExtension: (extension: TelephonyExtension) => void;
  onEditLink: (link: UserExtensionLink) => void;
}

/** Removes an extension. One that somebody uses goes only after a second question. */
async function removeAsked(id: number, ask: Ask): Promise<string> {
  // The first request goes out without confirmation, so it is the server that finds out whether
  // the extension is in use.
  try {
    await removeExtension(id);
    return "Ramal removido.";
  } catch (refusal) {
    // 409 is the HTTP status for a conflict and the only failure that leads to the second
    // question. Any other failure, or a no to the question, throws the refusal on, so that the
    // whole work fails and act does not report a removal.
    const used = failureStatus(refusal) === 409;
    const question = `${backendMessage(refusal) || "Ramal vinculado."} Deseja remover mesmo assim?`;
    if (!used || !(await ask("Excluir ramal", question))) throw refusal;
  }
  // Reached only after a conflict and a yes; the extra true sets this request apart from the
  // first.
  await removeExtension(id, true);
  return "Ramal removido com confirmação.";
}

/** What can be done with an extension or a link, in the order of their menus. */
export function extensionActions(doing: Doing) {
  const { act, ask, onExamine } = doing;

  const ofExtension = (record: TelephonyExtension): RecordAction[] => {
    const { id, extension, canDialExternal, active } = record;
    // For id 7 the record is "extension 7", the same text for which ExtensionsTable asks isSaving.
    const to = (action: string) => ({ record: `extension ${id}`, action });
    // Makes a patch that merges the change into this one row. It works on the data that act passes
    // in and not on the list as it was at the click, so rows read in the meantime are kept.
    const shows = (change: Partial<TelephonyExtension>) => (data: ExtensionsScreenData) => ({
      extensions: data.extensions.map((one) => (one.id === id ? { ...one, ...change } : one)),
    });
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
        // Hands over only the kind and the id, not the row.
        onClick: () => onExamine({ of: "ramal", id }),
      },
      { label: "Vincular usuário", icon: LinkIcon, onClick: () => doing.onLinkExtension(record) },
      {
        label: "Regerar senha SIP/WebRTC",
        icon: KeyOutlined,
        // The question is settled before act is called, so the row is not marked as saving while
        // it is open. There is no patch: the request carries nothing but the id, and whatever
        // changes in the row comes with the reload.
        onClick: async () => {
          const question = `Regenerar a senha SIP/WebRTC do ramal ${extension}? A senha atual deixará de funcionar.`;
          if (!(await ask("Regerar senha SIP/WebRTC", question))) return;
          void act(to("secret"), () => regenerateSecret(id), {
            text: "Senha SIP/WebRTC regenerada e armazenada criptografada.",
          });
        },
      },
      {
        label: canDialExternal ? "Bloquear ligação externa" : "Liberar ligação externa",
        icon: canDialExternal ? BlockOutlined : PhoneForwarded,
        // Sends the wanted value and not a mere toggle: true in the row sends false, and sending
        // it twice from the same row has the same aim. Unlike its neighbours this entry asks no
        // question.
        onClick: () =>
          void act(to("external calls"), () => allowExternalCalls(id, !canDialExternal), {
            text: canDialExternal ? "Ligação externa bloqueada." : "Ligação externa liberada.",
            shows: shows({ canDialExternal: !canDialExternal }),
          }),
      },
      {
        label: active ? "Inativar ramal" : "Ativar ramal",
        icon: PowerSettingsNew,
        onClick: async () => {
          const verb = active ? "Inativar" : "Ativar";
          if (!(await ask(`${verb} ramal`, `${verb} o ramal ${extension}?`))) return;
          // The patch changes `active` alone. The status chip of the extension table reads
          // `status`, so it follows only with the reload.
          void act(to("activate"), () => activateExtension(id, !active), {
            text: active ? "Ramal inativado." : "Ramal ativado.",
            shows: shows({ active: !active }),
          });
        },
      },
      {
        label: "Excluir ramal",
        icon: DeleteOutlined,
        danger: true,
        onClick: async () => {
          const question = `Remover o ramal ${extension}? Esta ação exige confirmação e será auditada.`;
          if (!(await ask("Excluir ramal", question))) return;
          // The second question of removeAsked comes while this save is running. Which message is
          // right depends on the path taken there, so the work raises it itself and act gets no
          // text.
          void act(to("remove"), async () => toast.success(await removeAsked(id, ask)), {
            // The links of the extension are taken out along with it; otherwise the link table
            // would go on showing them until the reload. Removing extension 7 drops each link
            // whose telephonyExtensionId is 7.
            shows: ({ extensions, links }) => ({
              extensions: dropRecord(extensions, id),
              links: links.filter((link) => link.telephonyExtensionId !== id),
            }),
          });
        },
      },
    ];
  };

  // Follows the same pattern as the menu of an extension, but its patches touch only the links.
  const ofLink = (link: UserExtensionLink): RecordAction[] => {
    const { id, active, user, userId, extension } = link;
    // A link and an extension may have the same id; the word in front keeps their saves apart.
    const to = (action: string) => ({ record: `link ${id}`, action });
    const shows = (change: Partial<UserExtensionLink>) => (data: ExtensionsScreenData) => ({
      links: data.links.map((one) => (one.id === id ? { ...one, ...change } : one)),
    });
    return [
      { label: "Editar vínculo", icon: Edit, onClick: () => doing.onEditLink(link) },
      {
        label: "Diagnóstico do vínculo",
        icon: TroubleshootOutlined,
        onClick: () => onExamine({ of: "vínculo", id }),
      },
      {
        label: "Definir como principal",
        icon: StarBorder,
        onClick: () =>
          void act(to("primary"), () => makeLinkPrimary(id), {
            text: "Ramal principal atualizado.",
            // Moves the mark within the links of one user. If user 3 has links 10 and 11, choosing
            // 11 sets it to true and 10 to false, and the links of other users stay as they are.
            shows: ({ links }) => ({
              links: links.map((one) => (one.userId === userId ? { ...one, isPrimary: one.id === id } : one)),
            }),
          }),
      },
      {
        label: active ? "Inativar vínculo" : "Ativar vínculo",
        icon: PowerSettingsNew,
        onClick: async () => {
          const verb = active ? "Inativar" : "Ativar";
          if (!(await ask(`${verb} vínculo`, `${verb} este vínculo?`))) return;
          // Here the patch is enough for the chip when a link is switched off, because LinksTable
          // shows "Inativo" for it without looking at the extension's status.
          void act(to("activate"), () => activateLink(id, !active), {
            text: active ? "Vínculo inativado." : "Vínculo ativado.",
            shows: shows({ active: !active }),
          });
        },
      },
      {
        label: "Remover vínculo",
        icon: DeleteOutlined,
        danger: true,
        // The user's id stands in for a missing name, and a missing extension leaves its place in
        // the question empty.
        onClick: async () => {
          const question = `Remover vínculo do usuário ${user?.name || userId} com o ramal ${extension?.extension ?? ""}?`;
          if (!(await ask("Remover vínculo", question))) return;
          void act(to("remove"), () => removeLink(id), {
            text: "Vínculo removido.",
            // Only the link is dropped. The linked user shown in the extension table comes from
            // the extension's own record and changes with the reload.
            shows: ({ links }) => ({ links: dropRecord(links, id) }),
          });
        },
      },
    ];
  };

  return { ofExtension, ofLink };
}
