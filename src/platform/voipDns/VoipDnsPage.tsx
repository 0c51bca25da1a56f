import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { formatDateTimeSeconds } from "../../core/format/dates";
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
  busy: boolean;
  onConfig: (config: VoipDnsConfig) => void;
  /** Throws away what was typed. */
  onDiscard: () => void;
}

function Panel({ config, busy, onConfig, onDiscard }: PanelProps) {
  const [values, setValues] = useState(() => voipDnsValues(config));
  const [name, setName] = useState("");
  const [record, setRecord] = useState<VoipDnsRecordResult | null>(null);
  const { saving: working, run } = useSave();
  const saving = working || busy;
  const { hasToken, lastCheckAt, lastCheckMessage } = config;
  const badge = voipDnsCheckBadge(config);
  useKeepPage(JSON.stringify({ ...values }) !== JSON.stringify(voipDnsValues(config)));

  const save = () =>
    run(async () => {
      onConfig(await saveVoipDns(values));
      // What was typed since is still to be saved.
      setValues((held) => (held.apiToken === values.apiToken ? { ...held, apiToken: "" } : held));
      toast.success("Configuração de DNS da voz salva.");
    });
  const check = () =>
    run(async () => {
      const checked = await checkVoipDns();
      onConfig(checked);
      const tell = checked.lastCheckStatus === "ok" ? toast.success : toast.warning;
      tell(checked.lastCheckMessage || "Verificação concluída.");
    });
  const wanted = name.trim().toLowerCase();
  const look = () => {
    setRecord(null);
    return run(async () => {
      const found = await checkRecord(wanted);
      setRecord(found);
      (found.ok ? toast.success : toast.warning)(found.message);
    });
  };
  const field = (key: keyof VoipDnsValues, label: string, hint: string, more: object = {}) => (
    <TextField
      size="small"
      label={label}
      helperText={hint}
      value={values[key]}
      onChange={({ target }) => setValues({ ...values, [key]: target.value })}
      {...more}
    />
  );

  return (
    <section className={styles.box} style={{ maxWidth: 760 }}>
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
        <Button variant="contained" disabled={saving} onClick={() => void save()}>
          Salvar
        </Button>
        <Button variant="outlined" disabled={saving || !hasToken} onClick={() => void check()}>
          Testar token
        </Button>
        <Button color="inherit" disabled={saving} onClick={onDiscard}>
          Descartar
        </Button>
      </div>
      <hr style={{ width: "100%", border: 0, borderTop: "1px solid var(--border)" }} />
      <h2>Conferir ou criar um subdomínio</h2>
      <p className={styles.quiet}>
        Informe o nome completo (ex.: empresa.voz.exemplo.com.br). Se faltar, é criado; se estiver com proxy
        ligado ou apontando para outro lugar, é corrigido.
      </p>
      <div className={styles.line}>
        <TextField
          size="small"
          value={name}
          placeholder="empresa.voz.exemplo.com.br"
          onChange={({ target }) => setName(target.value)}
          slotProps={{ htmlInput: { "aria-label": "Subdomínio" } }}
          sx={{ minWidth: 280 }}
        />
        <Button variant="outlined" disabled={saving || !wanted} onClick={() => void look()}>
          Conferir e corrigir
        </Button>
      </div>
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
  const { data, error, loading, reload, setData } = useLoad("dns", readVoipDns);
  /** Counts how often everything was begun anew. */
  const [round, setRound] = useState(0);
  const { saving: discarding, run } = useSave();
  const discard = () =>
    run(async () => {
      const config = await readVoipDns();
      setData(() => config);
      setRound(round + 1);
    });
  return (
    <MainContainer>
      <MainHeader title="DNS da voz" />
      {data ? (
        <div className={styles.content}>
          <Panel
            key={round}
            config={data}
            busy={discarding}
            onConfig={(config) => setData(() => config)}
            onDiscard={() => void discard()}
          />
        </div>
      ) : (
        <PageWaiting error={error} loading={loading} onRetry={reload} />
      )}
    </MainContainer>
  );
}
