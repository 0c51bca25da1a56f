/*
 * Edits the DNS settings for the companies' telephones, tests the stored token and checks or
 * creates single subdomains. The page loads the configuration once and passes it to Panel, which
 * keeps its own copy of the fields and reports each newer configuration back through onConfig.
 * Saving merges the fields with what is stored at that moment, and discarding takes the stored
 * state over the fields. All four actions share one useSave, whose action names decide which
 * button spins while the others are disabled.
 */
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { createMerge, onTop } from "../../core/data/onTop";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { toast } from "../../core/notify/toast";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import {
  checkRecord,
  checkVoipDns,
  readVoipDns,
  saveVoipDns,
  type VoipDnsConfig,
  type VoipDnsRecordResult,
  type VoipDnsValues,
  voipDnsCheckBadge,
  voipDnsValues,
} from "./voipDns";

interface PanelProps {
  config: VoipDnsConfig;
  onConfig: (config: VoipDnsConfig) => void;
}

function Panel({ config, onConfig }: PanelProps) {
  // The state holds a function, so here and in each setMerge it is wrapped in another one; React
  // would otherwise call the merge itself. It remembers the values last known to be stored,
  // against which the owner's changes are told apart.
  const [merge, setMerge] = useState(() => createMerge(voipDnsValues(config)));
  // Taken from the config at mount only. Later configurations change the badge and the hints but
  // leave what is being typed alone.
  const [values, setValues] = useState(() => voipDnsValues(config));
  const [name, setName] = useState("");
  const [record, setRecord] = useState<VoipDnsRecordResult | null>(null);
  const { saving, isSaving, run } = useSave();
  const discarding = isSaving({ action: "discard" });
  // The fields are locked during a discard, which will overwrite them. During a save they stay
  // open, and the save has to respect what is typed meanwhile.
  const area = useLockedFields<HTMLElement>(discarding);
  const { hasToken, lastCheckAt, lastCheckMessage } = config;
  const badge = voipDnsCheckBadge(config);

  // Works on the values of the render in which it was pressed. If "a.com" is sent and the owner
  // goes on to "a.com.br" before the answer, the field keeps "a.com.br" and the next save sends
  // it.
  const save = () =>
    run(
      async () => {
        // Reads the stored settings first, so a field the owner didn't touch goes out with its
        // current value and not the one from when the page opened.
        const sent = merge(values, voipDnsValues(await readVoipDns()));
        onConfig(await saveVoipDns(sent));
        // The new baseline has an empty token: once stored, it is cleared from its field, and a
        // token typed later counts as a change again.
        const saved = { ...sent, apiToken: "" };
        setMerge(() => createMerge(saved));
        // What was typed since is still to be saved.
        setValues((held) => onTop(values, held, saved));
        toast.success("Configuração de DNS da voz salva.");
      },
      { action: "save", saves: true },
    );
  const discard = () =>
    run(
      async () => {
        // Fetches the settings again instead of going back to the config at hand, so changes made
        // elsewhere show up too. If the read fails, nothing below runs and the typed values stay.
        const stored = await readVoipDns();
        onConfig(stored);
        // The baseline moves together with the fields; with the old one, the next save would take
        // the fetched values for the owner's own changes.
        setMerge(() => createMerge(voipDnsValues(stored)));
        setValues(voipDnsValues(stored));
      },
      { action: "discard", saves: true },
    );
  const check = () =>
    run(
      async () => {
        // Nothing typed is sent along, so the test concerns the settings as stored; a new token
        // has to be saved first. That is why the button needs hasToken.
        const checked = await checkVoipDns();
        onConfig(checked);
        // Any status but "ok" gives a warning and not an error, since the check itself was carried
        // out.
        const tell = checked.lastCheckStatus === "ok" ? toast.success : toast.warning;
        tell(checked.lastCheckMessage || "Verificação concluída.");
      },
      { action: "test" },
    );
  // What is sent and tested for emptiness is this form, not the raw input: "
  // Empresa.Voz.Exemplo.com.br " becomes "empresa.voz.exemplo.com.br", and blanks alone become "",
  // which disables the button.
  const wanted = name.trim().toLowerCase();
  const look = () => {
    // Cleared before the request, so that a failure doesn't leave the previous name's result
    // standing under the new one.
    setRecord(null);
    return run(
      async () => {
        const found = await checkRecord(wanted);
        setRecord(found);
        // A result that isn't ok is still a finished request: it stays on the page in the danger
        // colour and the toast is a warning.
        (found.ok ? toast.success : toast.warning)(found.message);
      },
      { action: "record", saves: true },
    );
  };
  // The updater form keeps text typed while a save is changing the same state. The extra props are
  // spread last, so they can override those set here.
  const field = (key: keyof VoipDnsValues, label: string, hint: string, more: object = {}) => (
    <TextField
      size="small"
      label={label}
      helperText={hint}
      value={values[key]}
      onChange={({ target }) => setValues((held) => ({ ...held, [key]: target.value }))}
      {...more}
    />
  );

  return (
    <section ref={area} className={styles.box} style={{ maxWidth: 760 }}>
      <p className={styles.quiet}>
        Domínio usado pelos telefones das empresas. Os registros são criados sem o proxy da Cloudflare, porque
        SIP e áudio não passam por ele.
      </p>
      <div className={styles.fields}>
        {field("baseDomain", "Domínio base", "Cada empresa vira um subdomínio deste.", {
          placeholder: "voz.exemplo.com.br",
        })}
        {field("publicHost", "Endereço do PABX", "IP para onde os subdomínios apontam.", {
          placeholder: "203.0.113.10",
        })}
        {field("zoneId", "ID da zona", "Zona do domínio no provedor de DNS.")}
        {field(
          "apiToken",
          "Token do provedor",
          hasToken
            ? "Já existe um token salvo. Preencha só para substituir."
            : "Token com permissão de editar DNS da zona.",
          { type: "password", autoComplete: "new-password" },
        )}
      </div>
      <div className={styles.line}>
        <StatusBadge tone={badge.tone}>{badge.text}</StatusBadge>
        {lastCheckAt && (
          <span className={styles.quiet}>
            {formatDateTimeSeconds(lastCheckAt)} · {lastCheckMessage}
          </span>
        )}
      </div>
      <div className={styles.line}>
        <ButtonWithSpinner
          variant="contained"
          loading={isSaving({ action: "save" })}
          disabled={saving}
          onClick={() => void save()}
        >
          Salvar
        </ButtonWithSpinner>
        <ButtonWithSpinner
          variant="outlined"
          loading={isSaving({ action: "test" })}
          disabled={saving || !hasToken}
          onClick={() => void check()}
        >
          Testar token
        </ButtonWithSpinner>
        <ButtonWithSpinner
          color="inherit"
          loading={discarding}
          disabled={saving}
          onClick={() => void discard()}
        >
          Descartar
        </ButtonWithSpinner>
      </div>
      <hr style={{ width: "100%", border: 0, borderTop: "1px solid var(--border)" }} />
      <h2>Conferir ou criar um subdomínio</h2>
      <p className={styles.quiet}>
        Informe o nome completo (ex.: empresa.voz.exemplo.com.br). Se faltar, é criado; se estiver com proxy
        ligado ou apontando para outro lugar, é corrigido.
      </p>
      <form
        className={styles.line}
        onSubmit={(event) => {
          event.preventDefault();
          // Repeats the button's conditions, so a submit that doesn't come from the button can't
          // start a look-up with an empty name or during another action.
          if (!saving && wanted) void look();
        }}
      >
        <TextField
          size="small"
          value={name}
          placeholder="empresa.voz.exemplo.com.br"
          onChange={({ target }) => setName(target.value)}
          slotProps={{ htmlInput: { "aria-label": "Subdomínio" } }}
          sx={{ minWidth: 280 }}
        />
        <ButtonWithSpinner
          type="submit"
          variant="outlined"
          loading={isSaving({ action: "record" })}
          disabled={saving || !wanted}
        >
          Conferir e corrigir
        </ButtonWithSpinner>
      </form>
      {record && (
        <p role="status" style={{ margin: 0, color: `var(--${record.ok ? "success" : "danger"}-text)` }}>
          {record.name}: {record.message}
          {record.content && ` (aponta para ${record.content})`}
        </p>
      )}
    </section>
  );
}

/** The domain under which every company's telephones find the exchange. */
export default function VoipDnsPage() {
  const stored = useLoad("dns", readVoipDns);
  // New configurations are laid over the held one, so keys missing from an answer keep their
  // value. Panel has no key and stays mounted through this, which is what lets typed text survive
  // a save or a test.
  const { data, setData } = stored;
  return (
    <MainContainer>
      <MainHeader title="DNS da voz" />
      {data ? (
        <div className={styles.content}>
          <Panel config={data} onConfig={(config) => setData((held) => ({ ...held, ...config }))} />
        </div>
      ) : (
        <PageWaiting of={stored} />
      )}
    </MainContainer>
  );
}
