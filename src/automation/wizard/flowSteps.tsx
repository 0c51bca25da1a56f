/*
 * Draws five of the six wizard steps: template, ERP contract, welcome text, error handling and
 * final check. The steps keep no state of their own; they show the draft they are given and send
 * edits up as patches, or as a chosen template. What the ERP contract offers decides whether the
 * PIX template can be chosen and what the integrations step lists. The last step edits nothing and
 * only shows the issues worked out by the wizard.
 */
import CheckIcon from "@mui/icons-material/CheckCircle";
import PixIcon from "@mui/icons-material/CurrencyExchange";
import OwnIcon from "@mui/icons-material/DesignServicesOutlined";
import CompanyIcon from "@mui/icons-material/GroupsOutlined";
import NightIcon from "@mui/icons-material/NightsStayOutlined";
import IspIcon from "@mui/icons-material/Wifi";
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import CircularProgress from "@mui/material/CircularProgress";
import Divider from "@mui/material/Divider";
import type { CSSProperties, ReactNode } from "react";
import { Choice, NumberField, Toggle, TypedText } from "../../core/kit/form/controls";
import type { ErpCapabilityContract } from "../flows/actionCatalog";
import { useNoQueue } from "../flows/BuilderContext";
import builder from "../flows/builder.module.css";
import type { Connection } from "../flows/flowService";
import styles from "./wizard.module.css";
import type { WizardDraft } from "./wizardFlow";
import { type WizardMenuTemplate, wizardMenuTemplates } from "./wizardMenu";

/**
 * Shared by the steps that edit the draft, so that the wizard can hand them the same set of props.
 */
export interface StepProps {
  /**
   * Already cleaned of queues and connections that no longer exist, so it can differ from what was
   * entered.
   */
  draft: WizardDraft;
  /**
   * Merges the given fields into the entries; fields left out keep their value.
   */
  change: (patch: Partial<WizardDraft>) => void;
  /**
   * Undefined when the contract couldn't be read, which is not the same as a contract without
   * capabilities.
   */
  contract: ErpCapabilityContract | undefined;
  queues: { id: number; name: string }[];
}

/**
 * The Record type demands an icon for each template key, so a new template doesn't compile until
 * it has one here.
 */
const icons: Record<WizardMenuTemplate["key"], ReactNode> = {
  isp_menu: <IspIcon />,
  company_menu: <CompanyIcon />,
  pix_fast: <PixIcon />,
  after_hours: <NightIcon />,
  custom_zero: <OwnIcon />,
};

/**
 * A capability that is listed but not selectable doesn't count. Without a contract the result is
 * undefined, which callers must treat as no.
 */
const hasInvoices = (contract: ErpCapabilityContract | undefined) =>
  contract?.capabilities.some(({ id, selectable }) => id === "finance.open_invoices" && selectable);

interface TemplateProps extends StepProps {
  /**
   * Separate from change because a template replaces several entries at once and sets the options
   * back to its own. Pressing the chosen template again does this too.
   */
  onChoose: (template: WizardMenuTemplate) => void;
}

export function TemplateStep({ draft, contract, onChoose }: TemplateProps) {
  return (
    <>
      <h3>1. Qual é o objetivo principal deste fluxo?</h3>
      <p>
        Escolha um modelo pronto abaixo para começar com a estrutura pré-configurada ou personalize do zero.
      </p>
      <div className={styles.templates}>
        {wizardMenuTemplates.map((template) => {
          const { key, title, description, color, badge } = template;
          const chosen = key === draft.templateKey;
          // Only this template is blocked, as it depends on the invoice lookup. It becomes
          // available as soon as a contract arrives in which finance.open_invoices is selectable.
          const lacksErp = key === "pix_fast" && !hasInvoices(contract);
          return (
            <button
              key={key}
              type="button"
              className={styles.template}
              aria-pressed={chosen}
              disabled={lacksErp}
              onClick={() => onChoose(template)}
            >
              <span className={styles.icon} style={{ "--color": color } as CSSProperties}>
                {icons[key]}
              </span>
              <span className={styles.words}>
                <strong>{title}</strong>
                <span>{description}</span>
                {badge && <Chip size="small" color="primary" label={badge} />}
                {lacksErp && <Chip size="small" label="ERP indisponível" />}
                {chosen && (
                  <span className={styles.chosen}>
                    <CheckIcon fontSize="small" /> Modelo Selecionado
                  </span>
                )}
              </span>
            </button>
          );
        })}
      </div>
    </>
  );
}

/**
 * States that aren't listed here, and a missing one, are shown as "Integração incompleta".
 */
const authentications: Record<string, string> = {
  verified: "Autenticação verificada",
  not_tested: "Autenticação exige cliente",
};

/**
 * The three states can overlap: a contract known from earlier may be there during loading, so the
 * step itself decides what is shown.
 */
interface ContractProps {
  contract: ErpCapabilityContract | undefined;
  loading: boolean;
  /**
   * Empty when nothing failed; otherwise the text for the title of the alert.
   */
  error: string;
  onRetry: () => void;
}

/**
 * Loading hides both the error and the contract, so a retry doesn't leave the old failure on
 * screen and a contract known from earlier isn't shown as the current answer. Afterwards the error
 * and the contract are judged separately. A capability shows its description when it can be
 * selected and the reason when it can't.
 */
export function ContractStep({ contract, loading, error, onRetry }: ContractProps) {
  return (
    <>
      <h3>2. Integrações disponíveis nesta empresa</h3>
      <p>
        O assistente consulta o backend e só libera ações que possuem executor e configuração reais.
        Credenciais e endpoints não são exibidos.
      </p>
      {loading && (
        <p className={styles.loading}>
          <CircularProgress size={18} aria-hidden /> Consultando capacidades do ERP…
        </p>
      )}
      {error && !loading && (
        <Alert
          severity="error"
          action={
            <Button color="inherit" size="small" onClick={onRetry}>
              Tentar novamente
            </Button>
          }
        >
          <AlertTitle>{error}</AlertTitle>
          Você ainda pode criar um fluxo somente humano, mas ações ERP não serão publicadas.
        </Alert>
      )}
      {!loading && contract && (
        <>
          <div className={builder.chips}>
            <Chip
              size="small"
              color={contract.configured ? "primary" : "default"}
              label={`ERP: ${(contract.provider || "não definido").toUpperCase()}`}
            />
            <Chip
              size="small"
              variant="outlined"
              label={authentications[contract.authentication ?? ""] ?? "Integração incompleta"}
            />
            <small>Contrato {contract.version}</small>
          </div>
          <div className={styles.templates}>
            {contract.capabilities.map(({ id, label, selectable, description, reason }) => (
              <article key={id} className={styles.capability} data-ready={Boolean(selectable)}>
                <strong>{label || id}</strong>
                <Chip
                  size="small"
                  color={selectable ? "success" : "default"}
                  label={selectable ? "Disponível" : "Indisponível"}
                />
                <p>{selectable ? description : reason}</p>
              </article>
            ))}
          </div>
        </>
      )}
    </>
  );
}

/**
 * The quick variable is added at the end of the text, after a space, and not at the cursor: "Olá!"
 * becomes "Olá! {{nome}}". The placeholder is stored as it stands, and the preview shows it
 * unreplaced.
 */
export function WelcomeStep({ draft, change }: StepProps) {
  return (
    <>
      <h3>3. Nome do Fluxo e Mensagem de Boas-Vindas</h3>
      <p>Defina como o fluxo será identificado no painel e a primeira mensagem que o cliente receberá.</p>
      <TypedText label="Nome do Fluxo" value={draft.name} onChange={(name) => change({ name })} />
      <TypedText
        label="Descrição / Objetivo"
        value={draft.description}
        onChange={(description) => change({ description })}
      />
      <div className={builder.chips}>
        <small>Variáveis Rápidas (Clique para inserir no texto):</small>
        <Chip
          size="small"
          label="{{nome}}"
          onClick={() => change({ welcome: `${draft.welcome} {{nome}}` })}
        />
      </div>
      <TypedText
        multiline
        minRows={4}
        label="Mensagem de Boas-Vindas / Saudação"
        placeholder="Ex: Olá {{nome}}! Seja bem-vindo ao nosso atendimento..."
        helperText="Esta mensagem aparece antes do menu de opções."
        value={draft.welcome}
        onChange={(welcome) => change({ welcome })}
      />
    </>
  );
}

/**
 * The attempts field passes its range of 1 to 5 as attributes of the input, and this step hands on
 * whatever number the field reports. Without queues the fallback choice has no entries and shows
 * the hint instead. Having no connections is no obstacle here, since the draft may go on with an
 * empty selection.
 */
export function ErrorsStep({
  draft,
  change,
  queues,
  connections,
}: StepProps & { connections: Connection[] }) {
  const { connectionIds } = draft;
  const noQueue = useNoQueue("Nenhuma fila cadastrada");
  return (
    <>
      <h3>5. Tratamento de Erros & Conexões</h3>
      <p>Configure o que acontece se o cliente digitar algo fora do menu e selecione os canais ativos.</p>
      <TypedText
        multiline
        minRows={2}
        label="Mensagem para Opção Inválida"
        value={draft.invalidMessage}
        onChange={(invalidMessage) => change({ invalidMessage })}
      />
      <div className={builder.grid}>
        <NumberField
          label="Tentativas antes de transferir"
          value={draft.attempts}
          slotProps={{ htmlInput: { min: 1, max: 5 } }}
          onChange={(attempts) => change({ attempts })}
        />
        <Choice
          label="Fila de Transbordo Humano"
          value={draft.fallbackQueueId}
          options={queues.map(({ id, name }): { value: number | ""; label: string } => ({
            value: id,
            label: name,
          }))}
          helperText={queues.length === 0 && noQueue}
          onChange={(fallbackQueueId) => change({ fallbackQueueId })}
        />
      </div>
      <Divider />
      <h4>Vincular Conexões de WhatsApp / Canais</h4>
      {connections.length === 0 && (
        <p>Nenhuma conexão de WhatsApp cadastrada. Você poderá vincular depois.</p>
      )}
      <div className={builder.chips}>
        {connections.map(({ id, name }) => {
          const chosen = connectionIds.includes(id);
          // Worked out for each chip before it is pressed, as a new array, so the draft isn't
          // changed in place. With 7 and 8 chosen, pressing 7 leaves 8, and pressing 9 gives 7, 8
          // and 9.
          const next = chosen ? connectionIds.filter((one) => one !== id) : [...connectionIds, id];
          return (
            <Chip
              key={id}
              label={name || `WhatsApp #${id}`}
              color={chosen ? "primary" : "default"}
              variant={chosen ? "filled" : "outlined"}
              aria-pressed={chosen}
              onClick={() => change({ connectionIds: next })}
            />
          );
        })}
      </div>
      <Toggle
        label="Ativar fluxo imediatamente após a criação"
        checked={draft.activate}
        onChange={(activate) => change({ activate })}
      />
    </>
  );
}

export function ChecksStep({ draft, issues }: { draft: WizardDraft; issues: string[] }) {
  // Counts by capabilityId and not by type. Switching an option back to a queue empties that
  // field, which keeps it from being counted both here and among the people.
  const erp = draft.options.filter(({ capabilityId }) => capabilityId).length;
  // With three options, one of them an ERP action, the summary reads 1 ERP action and 2 human
  // destinations. The queue that an ERP option falls back to isn't counted.
  const people = draft.options.filter(({ type }) => type === "human").length;
  return (
    <>
      <h3>6. Validar antes de criar</h3>
      <p>
        O backend repetirá estes gates ao publicar. Alterar o navegador não contorna tenant, permissão, fila
        ou capacidade ERP.
      </p>
      <Alert severity={issues.length > 0 ? "error" : "success"} variant="outlined">
        <AlertTitle>
          {issues.length > 0
            ? `${issues.length} pendência(s)`
            : "Fluxo pronto para ser salvo e validado pelo servidor"}
        </AlertTitle>
        {issues.map((text) => (
          <div key={text}>• {text}</div>
        ))}
        {issues.length === 0 &&
          `${erp} ação(ões) ERP, ${people} destino(s) humano(s) e ${draft.connectionIds.length || "todos os"} canal(is) selecionado(s).`}
      </Alert>
    </>
  );
}
