/*
 * Shows a dialog with two faces: a searchable, grouped list of actions while nothing is chosen,
 * then a form for the chosen entry. Choosing an entry fills the button text and the phrases, and
 * "Trocar" clears the choice and brings the list back. Submitting checks the fields and hands one
 * result to `onPick`. The flow itself is only read here, and a successful submit doesn't call
 * `onClose`, so storing the result and closing the dialog are up to the caller.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { normalizeSearchText } from "../../core/format/searchText";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { Choice } from "../../core/kit/form/controls";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import type { ActionOption } from "../flows/actionCatalog";
import { useBuilder, useNoQueue } from "../flows/BuilderContext";
import builder from "../flows/builder.module.css";
import { useFlow } from "../flows/flowStore";
import styles from "./menus.module.css";
import { limits } from "./menuTree";
import { type ActionPick, submenuMessage } from "./treeOperations";

interface Props {
  title: string;
  /** What the option has by now. */
  initial?: {
    /**
     * A non-empty label here is kept when an action is chosen. Without one, each choice overwrites
     * the text field.
     */
    label?: string;
    queueId?: number | null;
    /**
     * A non-empty list is kept in the same way. Otherwise the keywords of the chosen action become
     * the phrases.
     */
    aliases?: string[];
  };
  onClose: () => void;
  /**
   * Receives either the "submenu" shape, with a label and a message, or the "action" shape, which
   * also carries the team and the phrases.
   */
  onPick: (pick: ActionPick) => void;
}

/**
 * Only the four picked fields are required. The rest of `ActionOption` is optional, so that the
 * submenu entry can sit in the same lists as real actions.
 */
type Entry = Pick<ActionOption, "value" | "label" | "description" | "keywords"> & Partial<ActionOption>;

/**
 * The dialog recognises this entry by object identity, not by its value, so filtering and grouping
 * must pass on this very object and never a copy. It has no `available` field, which leaves its
 * button enabled.
 */
const submenuChoice: Entry = {
  value: "__submenu",
  label: "Abrir outro menu",
  description: "Cria um submenu dentro desta opção, com as próprias opções.",
  category: "Menu",
  keywords: [],
};

/**
 * Texts for the button by action value, used in place of the catalogue label. An action that isn't
 * listed falls back to its own label.
 */
const shortMenuLabels: Record<string, string | undefined> = {
  pedir_fatura: "2ª via / PIX",
  problema_internet: "Sem conexão",
  consultar_status: "Status da conexão",
  reiniciar_conexao: "Reiniciar conexão",
  abrir_chamado: "Abrir chamado",
  liberacao_confianca: "Desbloqueio",
  identificar_cliente: "Meu cadastro",
  falar_humano: "Falar com atendente",
  __submenu: "Mais opções",
};

/** The actions in groups: ready in the company's ERP, without need of one, and out of reach. */
function actionGroups(
  actions: ActionOption[],
  isp: boolean,
): { title: string; chip: string; entries: Entry[] }[] {
  // A missing `executable` counts as usable, since only an explicit false excludes an action.
  // Customer identification is left out of all three groups.
  const usable = actions.filter(
    ({ value, executable }) => executable !== false && value !== "identificar_cliente",
  );
  // Actions without a capability. For an ISP flow this narrows to `falar_humano` alone; in other
  // segments all of them stay.
  const free = usable.filter(
    ({ value, capabilityId }) => !capabilityId && (!isp || value === "falar_humano"),
  );
  // A usable action with a capability lands in the first or the last group, depending on
  // `available`. The middle group always holds at least the submenu entry, until the search
  // filters it out.
  return [
    {
      title: "Prontas no ERP da empresa",
      chip: "Disponível",
      entries: usable.filter(({ capabilityId, available }) => capabilityId && available),
    },
    { title: "Não dependem do ERP", chip: "Sempre disponível", entries: [...free, submenuChoice] },
    {
      title: "Indisponíveis nesta empresa",
      chip: "Indisponível",
      entries: usable.filter(({ capabilityId, available }) => capabilityId && !available),
    },
  ];
}

/**
 * Any action with a capability needs an identified customer, except the lookup, which has the
 * capability "customer.lookup" itself. An entry without a capability, such as the submenu, gives
 * false.
 */
const needsIdentity = ({ capabilityId }: Entry) =>
  Boolean(capabilityId) && capabilityId !== "customer.lookup";

/** Chooses what an option of a menu does, and what it is called. */
export function ActionPickerDialog({ title, initial = {}, onClose, onPick }: Props) {
  const { actions, data } = useBuilder();
  const { queues } = data;
  const noQueue = useNoQueue("Cadastre uma fila em Filas & Chatbot antes de continuar.");
  const settings = useFlow(({ flow }) => flow.settings);
  const [search, setSearch] = useState("");
  const [chosen, setChosen] = useState<Entry | null>(null);
  // `initial` is read only when the dialog mounts, here and in the states for team and phrases.
  // Passing other values to a mounted dialog doesn't change the fields.
  const [label, setLabel] = useState(initial.label ?? "");
  const [message, setMessage] = useState(submenuMessage);
  // Zero stands for "no team yet"; `apply` refuses it for everything but a submenu.
  const [queueId, setQueueId] = useState(initial.queueId ?? 0);
  // The phrases are edited as one text with a phrase per line, and `apply` splits it again at the
  // line breaks.
  const [phrases, setPhrases] = useState((initial.aliases ?? []).join("\n"));
  const [warning, setWarning] = useState("");

  const submenu = chosen === submenuChoice;
  // Both sides of the comparison go through the same normalisation. With an empty search this is
  // the empty string, which every text includes, so the whole list shows.
  const wanted = normalizeSearchText(search).trim();
  // The search covers label, description and keywords together. Groups left without entries are
  // dropped, so an empty `groups` means that nothing matched and the "not found" line appears.
  const groups = actionGroups(actions, settings?.segment === "isp")
    .map((group) => ({
      ...group,
      entries: group.entries.filter((entry) =>
        normalizeSearchText([entry.label, entry.description, ...entry.keywords].join(" ")).includes(wanted),
      ),
    }))
    .filter(({ entries }) => entries.length > 0);

  // Moves on to the form and drops an old warning. With no initial label, `pedir_fatura` gives "2ª
  // via / PIX", cut to the button limit because `maxLength` restricts typing, not values set by
  // code. Choosing again after "Trocar" replaces what was typed, unless an initial value protects
  // that field.
  const choose = (entry: Entry) => {
    setWarning("");
    setChosen(entry);
    if (!initial.label) setLabel((shortMenuLabels[entry.value] ?? entry.label).slice(0, limits.button));
    if (!initial.aliases?.length) setPhrases(entry.keywords.join("\n"));
  };
  // The order of the checks matters. The button text is required for both kinds, a submenu is then
  // accepted without a team, and only after that is a missing team refused. A blank submenu
  // message falls back to `submenuMessage`.
  const apply = () => {
    // Also narrows the type, so that the code below can read `chosen` without null checks.
    if (!chosen) return;
    const text = label.trim();
    if (!text) setWarning("Informe o texto do botão.");
    else if (submenu) onPick({ kind: "submenu", label: text, message: message.trim() || submenuMessage });
    else if (!queueId) {
      // With teams to choose from, the reader is asked to pick one; with none, the warning is the
      // text from `useNoQueue`.
      setWarning(queues.length > 0 ? "Escolha a equipe responsável." : noQueue);
    } else {
      // The phrases go out as typed, one per line and untrimmed. Confirmation becomes a plain
      // boolean, because the field is optional on an entry.
      onPick({
        kind: "action",
        action: chosen.value,
        capabilityId: chosen.capabilityId,
        requiresConfirmation: Boolean(chosen.requiresConfirmation),
        requiresIdentification: needsIdentity(chosen),
        label: text,
        queueId,
        aliases: phrases.split("\n"),
      });
    }
  };

  return (
    <DialogFrame title={title} maxWidth="md" onClose={onClose}>
      <DialogForm onSubmit={apply}>
        <DialogContent dividers className={builder.panel}>
          {!chosen && (
            <>
              <TextField
                autoFocus
                size="small"
                type="search"
                label="Buscar"
                placeholder="boleto, chamado, atendente"
                value={search}
                onChange={({ target }) => setSearch(target.value)}
              />
              {groups.length === 0 && <p>Nenhuma ação encontrada para “{search}”.</p>}
              {groups.map((group) => (
                <section key={group.title}>
                  <h3>{group.title}</h3>
                  <div className={styles.choices}>
                    {group.entries.map((entry) => {
                      // Only an explicit false disables the button and shows the reason in place
                      // of the description. An undefined value, as on the submenu entry, leaves it
                      // selectable.
                      const off = entry.available === false;
                      return (
                        <button
                          key={entry.value}
                          type="button"
                          className={styles.choice}
                          disabled={off}
                          onClick={() => choose(entry)}
                        >
                          <strong>{entry.label}</strong>
                          <StatusBadge tone={off ? "neutral" : "success"}>{group.chip}</StatusBadge>
                          <small>{off ? entry.unavailableReason : entry.description}</small>
                        </button>
                      );
                    })}
                  </div>
                </section>
              ))}
            </>
          )}
          {chosen && (
            <>
              <div className={styles.chosen}>
                <span>
                  <strong>{chosen.label}</strong>
                  <small>{chosen.description}</small>
                </span>
                <Button size="small" onClick={() => setChosen(null)}>
                  Trocar
                </Button>
              </div>
              {needsIdentity(chosen) && settings?.sessionIdentityEnabled !== true && (
                <Alert severity="info">
                  Esta ação consulta o ERP. A identificação do cliente (telefone ou CPF/CNPJ) será ativada
                  neste fluxo.
                </Alert>
              )}
              {chosen.requiresConfirmation && (
                <Alert severity="info">O cliente confirma antes de a ação ser executada no ERP.</Alert>
              )}
              <TextField
                autoFocus
                size="small"
                label="Texto do botão"
                value={label}
                helperText={`${label.length}/${limits.button} caracteres`}
                onChange={({ target }) => setLabel(target.value)}
                slotProps={{ htmlInput: { maxLength: limits.button } }}
              />
              {submenu ? (
                <TextField
                  size="small"
                  multiline
                  minRows={2}
                  label="Mensagem do submenu"
                  value={message}
                  onChange={({ target }) => setMessage(target.value)}
                  slotProps={{ htmlInput: { maxLength: limits.message } }}
                />
              ) : (
                <>
                  <Choice
                    label={chosen.capabilityId ? "Equipe se o ERP não resolver" : "Equipe responsável"}
                    value={queueId ?? 0}
                    options={queues.map(({ id, name }) => ({ value: id, label: name }))}
                    onChange={setQueueId}
                  />
                  <TextField
                    size="small"
                    multiline
                    minRows={3}
                    label="Frases que o cliente pode digitar (uma por linha)"
                    value={phrases}
                    onChange={({ target }) => setPhrases(target.value)}
                    slotProps={{ htmlInput: { maxLength: limits.aliases } }}
                  />
                </>
              )}
            </>
          )}
          {warning && <Alert severity="warning">{warning}</Alert>}
        </DialogContent>
        <FormActions onClose={onClose} submitText="Aplicar" canSubmit={Boolean(chosen)} />
      </DialogForm>
    </DialogFrame>
  );
}
