/*
 * Draws the parts of the capacity page from reports that are handed in; nothing here loads data or
 * holds state. The server cards show what is used now, Headroom how many customers still fit,
 * Benchmark the latest test and UsageTable each company's part. Tones, colours and byte texts come
 * from the capacity module, so the thresholds aren't decided here. Headroom and UsageTable share
 * the bar, for which each of them works out a percentage.
 */
import CustomersIcon from "@mui/icons-material/BusinessOutlined";
import MemoryIcon from "@mui/icons-material/MemoryOutlined";
import DiskIcon from "@mui/icons-material/SaveOutlined";
import CpuIcon from "@mui/icons-material/SpeedOutlined";
import DatabaseIcon from "@mui/icons-material/StorageOutlined";
import { asList } from "../../core/data/records";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { formatCount } from "../../core/format/numbers";
import { FactList } from "../../core/kit/show/FactList";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { ShortTable } from "../../core/kit/table/ShortTable";
import styles from "../platform.module.css";
import {
  type BenchmarkResult,
  type CapacityReport,
  type CompanyUsage,
  type DiskAlerts,
  diskTone,
  formatCapacityBytes,
  headroomColor,
  loadTone,
  memoryTone,
} from "./capacity";
import own from "./capacity.module.css";

interface CardsProps {
  report: CapacityReport;
  alerts: DiskAlerts;
}

/** How much of the server is in use. */
export function ServerCards({ report, alerts }: CardsProps) {
  // The disk may be missing from a report: its card then shows a dash and no hint, while the other
  // figures are read without such a check.
  const { memory, load, disk, database, redis, sharedHostNote } = report.server;
  // Takes what is left first and the whole second; memory and disk share this wording.
  const free = (left: number, total: number) =>
    `${formatCapacityBytes(left)} livres de ${formatCapacityBytes(total)}`;
  return (
    <>
      <div className={styles.metrics}>
        <MetricCard
          icon={<MemoryIcon />}
          label="Memória em uso"
          value={`${known(memory.usedPct)}%`}
          hint={`${free(memory.available, memory.total)} · backend ${formatCapacityBytes(memory.backendRss)}`}
          tone={memoryTone(memory.usedPct)}
        />
        <MetricCard
          icon={<CpuIcon />}
          label="CPU (carga 15 min)"
          value={`${known(load.load15)} / ${known(load.cores)}`}
          hint={`1 min ${known(load.load1)} · 5 min ${known(load.load5)}`}
          tone={loadTone(load.load15, load.cores)}
        />
        <MetricCard
          icon={<DiskIcon />}
          label="Disco em uso"
          value={disk ? `${known(disk.usedPct)}%` : "—"}
          hint={disk && free(disk.free, disk.total)}
          tone={diskTone(disk?.usedPct, alerts)}
        />
        <MetricCard
          icon={<DatabaseIcon />}
          label="Banco de dados"
          value={formatCapacityBytes(database)}
          hint={`Redis ${formatCapacityBytes(redis)}`}
          tone="info"
        />
        <MetricCard
          icon={<CustomersIcon />}
          label="Clientes ativos"
          value={report.measured.activeClients}
          hint={`${known(report.measured.connectedSessions)} conexões WhatsApp online`}
        />
      </div>
      <p className={styles.quiet}>{sharedHostNote}</p>
    </>
  );
}

/**
 * The width is capped at 100%, so a share of 130 fills the track and doesn't run over its end.
 * Without a colour the inline style sets none, which leaves the look to the stylesheet.
 */
const Bar = ({ share, color }: { share: number; color?: string }) => (
  <div className={own.track}>
    <span style={{ width: `${Math.min(100, share)}%`, background: color }} />
  </div>
);

/** How many more customers fit, and what stands in the way of more. */
export function Headroom({ capacity }: Pick<CapacityReport, "capacity">) {
  // The bottleneck is the key of one of the limits, not a text to show; its label is looked up
  // below, and a key that matches none gives a dash.
  const { bottleneck, additionalClients, totalClients } = capacity;
  const limits = asList(capacity.limits);
  // The largest finite limit is the full length against which the bars are drawn. Extras of 40, 10
  // and null give 40, hence bars of 100%, 25% and, for null, which means no limit, a full one. The
  // leading 1 keeps the division below from dividing by zero when all extras are 0, and gives
  // Math.max a value when the list is empty.
  const most = Math.max(1, ...limits.map(({ extra }) => extra ?? 0));
  return (
    <section className={styles.box}>
      <h2>Quantos clientes cabem com todos os recursos em uso</h2>
      <div className={styles.line}>
        <strong className={own.large} style={{ color: headroomColor(additionalClients) }}>
          +{additionalClients ?? "—"}
        </strong>
        <span>
          clientes a mais (total ~{totalClients ?? "—"}) · gargalo:{" "}
          <strong>{limits.find(({ key }) => key === bottleneck)?.label ?? "—"}</strong>
        </span>
      </div>
      {limits.map(({ key, label, extra, detail }) => (
        <div key={key}>
          <div className={`${styles.line} ${styles.spread}`}>
            <span>
              {label}
              {key === bottleneck && " (gargalo)"}
            </span>
            <strong style={{ color: headroomColor(extra) }}>
              {extra === null ? "sem limite" : `+${extra}`}
            </strong>
          </div>
          <Bar share={extra === null ? 100 : (extra / most) * 100} color={headroomColor(extra)} />
          <p className={styles.quiet}>{detail}</p>
        </div>
      ))}
      <p className={styles.quiet}>
        Estimativa: consumo medido agora + o perfil ao lado, deixando 20% da memória e 10% do disco livres.
        Rode o teste de desempenho para conferir os números do servidor.
      </p>
    </section>
  );
}

/** What the latest performance test has found. */
export function Benchmark({ result }: { result: BenchmarkResult | null | undefined }) {
  // No result means that the test never ran, which is told apart from a test that ran and failed.
  if (!result) {
    return (
      <p className={styles.quiet}>
        Ainda não executado. É leve e seguro: banco em transação desfeita, 64 MB gravados e apagados, Redis e
        uma frase de voz.
      </p>
    );
  }
  // A failed test shows its error alone; the measurements are read only past this line.
  if (!result.ok) return <p className={own.failed}>Falhou: {result.error}</p>;
  // These two may be null in a test that is otherwise fine, so each has its own text for that. The
  // others are printed as they come. The voice figure is turned from milliseconds into seconds:
  // 2400 becomes "2.4 s".
  const { redisPingMs, voiceSynthesisMs } = result;
  return (
    <FactList
      className={own.facts}
      facts={[
        ["Banco (500 gravações + 50 consultas)", `${result.databaseMs} ms`],
        ["Disco — gravação", `${result.diskWriteMBs} MB/s`],
        ["Disco — leitura", `${result.diskReadMBs} MB/s`],
        ["Redis (ping médio)", redisPingMs === null ? "falhou" : `${redisPingMs} ms`],
        [
          "Voz (1 frase)",
          voiceSynthesisMs === null ? "sem resposta" : `${(voiceSynthesisMs / 1000).toFixed(1)} s`,
        ],
        ["Executado em", formatDateTimeSeconds(result.at)],
      ]}
    />
  );
}

/** What each customer takes of the server. */
export function UsageTable({ companies }: { companies: CompanyUsage[] }) {
  // The sum of all companies, inactive ones included, is what each share is measured against:
  // totals of 300 and 100 give 400, so the bars stand at 75% and 25%. Number turns figures that
  // arrive as text into numbers, which would otherwise be joined as strings, and an unreadable one
  // counts as 0. The final 1 avoids 0 / 0, which would be NaN, when nobody uses anything.
  const all = companies.reduce((sum, { totalBytes }) => sum + (Number(totalBytes) || 0), 0) || 1;
  // Builds a column of plain counts. The union of field names lets the compiler refuse a field
  // that isn't a count, and "as const" keeps the flag's type at true instead of widening it to
  // boolean.
  const number = (label: string, field: "users" | "messages30d" | "tickets30d") => ({
    label,
    figure: true as const,
    cell: (company: CompanyUsage) => formatCount(company[field]),
  });
  // The same for sizes, kept apart because they are written as bytes; the hint explains a heading
  // that needs it, such as the estimated database part.
  const bytes = (
    label: string,
    field: "mediaBytes" | "recordingBytes" | "exportBytes" | "dbBytesEstimated",
    hint?: string,
  ) => ({
    label,
    figure: true as const,
    hint,
    cell: (company: CompanyUsage) => formatCapacityBytes(company[field]),
  });
  return (
    <section className={styles.box}>
      <h2>Uso por provedor</h2>
      <ShortTable
        label="Uso por provedor"
        records={companies}
        keyOf={({ id }) => id}
        isFaint={({ active }) => !active}
        columns={[
          {
            label: "Provedor",
            // An inactive company is also marked in words, so that its state doesn't hang on the
            // faint row alone.
            cell: ({ name, active }) => (
              <>
                <strong>{name}</strong>
                {!active && " · inativa"}
              </>
            ),
          },
          {
            label: "WhatsApp",
            figure: true,
            // Connected ones before the slash, all of them behind it: 2 of 3 reads "2/3".
            cell: ({ connected, whatsapps }) => `${known(connected)}/${known(whatsapps)}`,
          },
          number("Usuários", "users"),
          number("Mensagens 30 d", "messages30d"),
          number("Atendimentos 30 d", "tickets30d"),
          bytes("Mídia", "mediaBytes"),
          bytes("Gravações", "recordingBytes"),
          bytes("Exportações", "exportBytes"),
          bytes("Banco (est.)", "dbBytesEstimated", "Parte do banco proporcional às mensagens do provedor"),
          {
            label: "Total",
            figure: true,
            cell: ({ totalBytes }) => <strong>{formatCapacityBytes(totalBytes)}</strong>,
          },
          { label: "Participação", cell: ({ totalBytes }) => <Bar share={(totalBytes / all) * 100} /> },
        ]}
      />
      <p className={styles.quiet}>
        Mídia e exportações são medidas nas pastas (atualizadas a cada 10 min ou em "Recalcular uso de
        disco"); gravações somam os arquivos registrados.
      </p>
    </section>
  );
}
