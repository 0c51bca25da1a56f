/*
 * Shows the reentry policy of a company and saves changes to it. What was read and what was edited
 * are kept apart: the form displays the edits laid over the loaded policy, and a save lays the
 * same edits over a fresh read. After writing, the policy is read once more, and the outcome
 * appears above the fields. Load failures are shown in the panel too, with a text of their own for
 * missing permission.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import MenuItem from "@mui/material/MenuItem";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import { type FormEvent, useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { backendKey, failureStatus } from "../../core/http/failure";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import styles from "./panels.module.css";
import { type ReentryPolicy, readReentry, saveReentry } from "./settingsService";

/**
 * The keys are field names of the policy, and their order is the order on the screen. A new switch
 * needs an entry here and, if it should be on when unset, a case in `isOn`.
 */
const switches = {
  enabled: "Ativar reentrada",
  allowWhileWaiting: "Permitir autosserviço enquanto aguarda humano",
  askRecentlyClosed: "Confirmar ajuda após encerramento recente",
  interpretDirectIntent: "Interpretar pedidos diretos após encerramento, como boleto",
  menuHelpEnabled: "Mostrar ajuda textual junto aos menus",
};

/**
 * The ending of a key matters: names that end in "Label" are drawn as short single-line fields,
 * the others as larger text areas.
 */
const reentryMessageLabels = {
  waitingMessage: "Cliente voltou enquanto aguarda atendimento",
  waitingOutsideMessage: "Cliente voltou enquanto aguarda fora do horário",
  alreadyWaitingMessage: "Cliente pediu novamente um atendente",
  alreadyWaitingOutsideMessage: "Pediu novamente um atendente fora do horário",
  recentClosedMessage: "Pergunta após encerramento recente",
  yesLabel: "Botão para continuar",
  noLabel: "Botão para encerrar",
  farewellMessage: "Despedida",
  selfServiceDoneMessage: "Autosserviço concluído enquanto aguarda humano",
  menuHelpMessage: "Ajuda quando os botões não aparecem",
};

/**
 * `Object.entries` widens keys to plain strings; the cast brings back the exact names, so that
 * they can index the policy.
 */
const entries = <Key extends string>(labels: Record<Key, string>) =>
  Object.entries(labels) as [Key, string][];

/**
 * A field that is missing counts as on for `interpretDirectIntent` and as off for the other
 * switches. With undefined, the first gives `undefined !== false`, which is true, and the others
 * `undefined === true`, which is false.
 */
const isOn = (policy: ReentryPolicy, name: keyof typeof switches) =>
  name === "interpretDirectIntent" ? policy[name] !== false : policy[name] === true;

/** What came of a save stands above the form, whose button is a screen further down. */
const bringIntoView = (outcome: HTMLElement | null) => outcome?.scrollIntoView({ block: "center" });

/** What happens when a customer writes again while waiting, or soon after the end. */
export function ReentryPolicyPanel() {
  const { data, error, reload, setData } = useLoad("reentry", readReentry, { report: false });
  // Holds only the fields that were touched, not a copy of the policy. Saving depends on this: a
  // full copy would overwrite the changes of others with old values.
  const [edited, setEdited] = useState<Partial<ReentryPolicy>>({});
  const [outcome, setOutcome] = useState<{ saved?: true; error?: string }>({});
  const { saving, run } = useSave();
  const form = useLockedFields<HTMLFormElement>(saving);

  // Undefined until the first read succeeds, which keeps the fields off the screen. Afterwards
  // edits win: a stored window of 30 minutes and an edit of 45 show 45.
  const policy = data && { ...data.reentryPolicy, ...edited };
  const channels = data?.reentryChannels ?? [];
  // Any edit also clears the outcome, so that "saved" doesn't stand above values that aren't saved
  // yet.
  const change = (part: Partial<ReentryPolicy>) => {
    setEdited({ ...edited, ...part });
    setOutcome({});
  };

  const save = async (event: FormEvent) => {
    event.preventDefault();
    if (!data) return;
    setOutcome({});
    const done = await run(
      async () => {
        // A colleague may have changed the other fields since they were read.
        const now = await readReentry();
        // If somebody switches `enabled` here while a colleague rewrites `farewellMessage`, the
        // result has both. The merge goes field by field, so an edited `whatsappIds` replaces the
        // whole list of channels.
        const reentryPolicy = { ...now.reentryPolicy, ...edited };
        await saveReentry(reentryPolicy);
        // The merged policy becomes the loaded one before the edits are emptied, so the fields
        // keep showing what was just saved. If the write throws, neither line is reached and the
        // edits remain for another try.
        setData(() => ({ ...now, reentryPolicy }));
        setEdited({});
      },
      {
        onFailure: (failure) => {
          const text = "Não foi possível salvar. Confira sua permissão e tente novamente.";
          setOutcome({ error: backendKey(failure) ?? text });
          return true;
        },
      },
    );
    // The failure handler has already set the text to show.
    if (!done) return;
    // The write has succeeded by now, so a failure of this read gets its own message instead of
    // the one that asks to try again. When it succeeds, the form shows what the back end holds
    // rather than what was sent.
    try {
      const stored = await readReentry();
      setData(() => stored);
      setOutcome({ saved: true });
    } catch {
      setOutcome({ error: "A configuração foi salva, mas não foi possível conferir." });
    }
  };

  // A policy may name a channel that isn't in the list; it then appears under a substitute name
  // instead of as a blank.
  const nameOf = (id: number) => channels.find((channel) => channel.id === id)?.name ?? "Canal indisponível";
  const chosen = policy?.whatsappIds ?? [];
  // Trying again won't help against a 403, so that case gets a plain explanation and no retry
  // button.
  const refused = failureStatus(error) === 403;
  return (
    <form
      ref={form}
      className={styles.panel}
      onSubmit={(event) => void save(event)}
      aria-labelledby="reentry"
    >
      <h2 id="reentry">Reentrada no atendimento</h2>
      <p>
        O cliente pode usar os serviços automáticos enquanto aguarda. Um atendimento encerrado permanece no
        histórico; uma nova solicitação inicia outro atendimento. O operador que assumiu a conversa tem
        prioridade.
      </p>
      {!policy && !error && <p role="status">Carregando configuração…</p>}
      {!policy && refused && (
        <p role="alert" className={styles.error}>
          Você não tem permissão para gerenciar as automações desta empresa.
        </p>
      )}
      {!policy && Boolean(error) && !refused && (
        <LoadFailure text="Não foi possível carregar a reentrada." onRetry={reload} />
      )}
      {outcome.error && (
        <p ref={bringIntoView} role="alert" className={styles.error}>
          {outcome.error}
        </p>
      )}
      {outcome.saved && (
        <p ref={bringIntoView} role="status" className={styles.done}>
          Configuração salva e conferida.
        </p>
      )}
      {policy && (
        <>
          <div className={styles.switches}>
            {entries(switches).map(([name, label]) => (
              <FormControlLabel
                key={name}
                label={label}
                control={
                  <Switch checked={isOn(policy, name)} onChange={(_event, on) => change({ [name]: on })} />
                }
              />
            ))}
          </div>
          <div className={styles.columns}>
            <TextField
              select
              size="small"
              label="Canais"
              value={chosen}
              onChange={({ target }) => change({ whatsappIds: target.value as unknown as number[] })}
              helperText="Sem seleção: todos os canais da empresa."
              slotProps={{
                inputLabel: { shrink: true },
                select: {
                  multiple: true,
                  displayEmpty: true,
                  // With nothing chosen this gives an empty text; the helper text below tells that
                  // all channels are meant then.
                  renderValue: (ids) => (ids as number[]).map(nameOf).join(", "),
                },
              }}
            >
              {channels.map(({ id, name }) => (
                <MenuItem key={id} value={id}>
                  {name}
                </MenuItem>
              ))}
            </TextField>
            <TextField
              required
              size="small"
              type="number"
              label="Encerramento recente (minutos)"
              value={policy.recentlyClosedWindowMinutes}
              onChange={({ target }) =>
                change({ recentlyClosedWindowMinutes: target.value && Number(target.value) })
              }
              slotProps={{ htmlInput: { min: 1, max: 1440, step: 1 } }}
            />
            {entries(reentryMessageLabels).map(([name, label]) => {
              // `yesLabel` becomes a single line of at most 25 characters, `farewellMessage` a
              // wide area that starts with two rows and takes up to 1500.
              const caption = name.endsWith("Label");
              return (
                <TextField
                  key={name}
                  required
                  size="small"
                  label={label}
                  value={policy[name] ?? ""}
                  onChange={({ target }) => change({ [name]: target.value })}
                  className={caption ? undefined : styles.wide}
                  multiline={!caption}
                  minRows={caption ? undefined : 2}
                  slotProps={{ htmlInput: { maxLength: caption ? 25 : 1500 } }}
                />
              );
            })}
          </div>
          <p>
            A ordem das opções acompanha o menu publicado em Fluxos. Para enviar a imagem de boas-vindas
            apenas uma vez, selecione “Primeira entrada” no bloco de mídia do fluxo.
          </p>
          <ButtonWithSpinner type="submit" variant="contained" loading={saving} loadingPosition="start">
            {saving ? "Salvando…" : "Salvar reentrada"}
          </ButtonWithSpinner>
        </>
      )}
    </form>
  );
}
