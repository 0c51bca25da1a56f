/*
 * Edits a customer company, new or existing, in local state that starts from the given values.
 * Whether there is an id decides the shape of the form: without one it asks for the first
 * administrator, with one it offers deletion and the two dialogs for the company's people.
 * Submitting first prepares the values, which can end in a warning, and then leaves the saving to
 * the caller. Each dialog opens only after the people have been read from the server, and a
 * summary beside the form follows the values as they are typed.
 */
import AccessIcon from "@mui/icons-material/AdminPanelSettingsOutlined";
import CompanyIcon from "@mui/icons-material/BusinessOutlined";
import FeaturesIcon from "@mui/icons-material/TuneOutlined";
import type SvgIcon from "@mui/material/SvgIcon";
import TextField from "@mui/material/TextField";
import { type ReactNode, useState } from "react";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { FactList } from "../../core/kit/show/FactList";
import kit from "../../core/kit/show/pageKit.module.css";
import { toast } from "../../core/notify/toast";
import { CompanyUserModal } from "./CompanyUserModal";
import { CompanyUserPasswordDialog } from "./CompanyUserPasswordDialog";
import { type CompanyPerson, type CompanyValues, prepareCompanySubmit } from "./company";
import { listCompanyUsers } from "./companyUserService";
import styles from "./customers.module.css";

/**
 * The caller owns saving, deleting and their messages; the form only reports what was asked for.
 */
interface Props {
  initialValue: CompanyValues;
  /** Resolves to whether it was saved. */
  onSubmit: (company: Partial<CompanyValues>) => Promise<boolean>;
  /**
   * Gets the values as they stand in the form, including edits that were not saved.
   */
  onDelete: (company: CompanyValues) => void;
  onCancel: () => void;
  /** Something is being saved or deleted. */
  loading: boolean;
}

interface SectionProps {
  Icon: typeof SvgIcon;
  title: string;
  subtitle: string;
  children: ReactNode;
}

/**
 * The title serves twice, as the visible heading and as the name assistive technology announces
 * for the section.
 */
const Section = ({ Icon, title, subtitle, children }: SectionProps) => (
  <section className={styles.section} aria-label={title}>
    <header>
      <span className={kit.iconTile}>
        <Icon />
      </span>
      <div>
        <h2>{title}</h2>
        <p>{subtitle}</p>
      </div>
    </header>
    {children}
  </section>
);

/**
 * The names of those company fields that hold a text. The mapped type turns each other field into
 * never, which vanishes from the union, so `field` can't be called with something like the boolean
 * `status`.
 */
type TextName = {
  [Name in keyof CompanyValues]: CompanyValues[Name] extends string ? Name : never;
}[keyof CompanyValues];

/**
 * The values are real booleans, so a choice can go into the company's values without being
 * converted from a text.
 */
const yesOrNo = (yes: string, no: string) => [
  { value: true, label: yes },
  { value: false, label: no },
];

/**
 * Which dialog is open and what it needs. A `user` without an id means the dialog starts a new
 * person, which happens when the company has nobody yet.
 */
type Opened = { kind: "password"; people: CompanyPerson[] } | { kind: "user"; userId?: number };

/** A customer company with its contacts, its access and, while it is new, its administrator. */
export function CompanyForm({ initialValue, onSubmit, onDelete, onCancel, loading }: Props) {
  const [values, setValues] = useState(initialValue);
  // The `initialValue` that `values` was last taken from, kept only to notice when the caller
  // hands in another one.
  const [start, setStart] = useState(initialValue);
  // Starts over during the render itself, so the former company's values are never shown for the
  // new one. The comparison is by identity: a caller must keep passing the same object while
  // somebody types, because an equal copy would wipe the input.
  if (start !== initialValue) {
    setStart(initialValue);
    setValues(initialValue);
  }
  // One state for both dialogs, so they can't be open together.
  const [opened, setOpened] = useState<Opened | null>(null);
  // True while the people are being read. It is separate from `loading`, so only the two buttons
  // that open a dialog wait for it and the rest of the form stays usable.
  const { saving: reading, run } = useSave();
  // Missing for a new customer. It switches the administrator section, the extra buttons, the
  // label of the cancel button and the summary.
  const { id } = values;
  // The returned ref has to sit on the form element, as it is how the hook reaches the fields
  // while `loading` holds.
  const form = useLockedFields<HTMLFormElement>(loading);

  // Merges into the values held at that moment and not into those of this render, so two changes
  // in a row don't undo each other.
  const change = (next: Partial<CompanyValues>) => setValues((held) => ({ ...held, ...next }));
  // Binds one text field to the value of that name. `more` is spread last, so whatever it contains
  // overrides the defaults above it, `value` and `onChange` included.
  const field = (name: TextName, label: string, more: object = {}) => (
    <TextField
      fullWidth
      size="small"
      label={label}
      value={values[name]}
      onChange={({ target }) => change({ [name]: target.value })}
      {...more}
    />
  );
  const submit = async () => {
    // A text as the answer is the reason why the values can't be sent, and an object is the
    // company to save.
    const company = prepareCompanySubmit(values);
    if (typeof company === "string") {
      toast.warning(company);
      return;
    }
    // After a save the form goes back to what it started with, which empties it for the next new
    // customer. After a failure the input stays, so nothing has to be typed again.
    if (await onSubmit(company)) setValues(initialValue);
  };
  /** Both dialogs begin with the people of the company. */
  const withPeople = (open: (people: CompanyPerson[]) => Opened) => () =>
    run(async () => setOpened(open(await listCompanyUsers(Number(id)))), {
      action: "people",
      // Only shown when the list can't be read. In that case `setOpened` is never reached and no
      // dialog appears.
      failureText: () => "Nao foi possivel carregar os usuarios da empresa.",
    });
  // Clearing the state removes the dialog from the tree, so the next opening begins with empty
  // fields and a newly read list.
  const close = () => setOpened(null);

  return (
    <div className={styles.columns}>
      <form
        ref={form}
        className={styles.form}
        onSubmit={(event) => {
          // React passes a submit inside a dialog up through the component tree, even when the
          // dialog is rendered elsewhere on the page. The default is therefore stopped for any of
          // them, while the company is saved only if the event began at this very form.
          event.preventDefault();
          // The dialogs below stand inside the form.
          if (event.target === event.currentTarget && !loading) void submit();
        }}
      >
        <Section
          Icon={CompanyIcon}
          title="Dados da empresa"
          subtitle="Identificacao comercial, fiscal e contatos principais do cliente."
        >
          <div className={styles.three}>
            {field("name", "Nome comercial", { required: true, autoFocus: Boolean(id) })}
            {field("legalName", "Razao social")}
            {field("tradeName", "Nome fantasia")}
          </div>
          <div className={styles.four}>
            {field("document", "CPF/CNPJ")}
            {field("email", "E-mail principal", { required: true, autoComplete: "new-company-email" })}
            {field("phone", "Telefone principal")}
            {field("dominio", "Dominio painel", { placeholder: "painel.exemplo.com.br" })}
            {field("stateRegistration", "Inscricao estadual")}
            {field("municipalRegistration", "Inscricao municipal")}
          </div>
        </Section>
        {!id && (
          <Section
            Icon={AccessIcon}
            title="Acesso do administrador"
            subtitle="Usuario que sera criado automaticamente para o cliente entrar no painel."
          >
            <div className={styles.two}>
              {field("adminName", "Nome do administrador", { required: true })}
              {field("adminEmail", "E-mail de login", { required: true, autoComplete: "new-admin-email" })}
            </div>
            <p className={styles.caption}>
              Esse e-mail sera o login do cliente. O administrador recebera um convite seguro para criar a
              propria senha.
            </p>
          </Section>
        )}
        <Section
          Icon={FeaturesIcon}
          title="Acesso e recursos"
          subtitle="O que a empresa pode usar na plataforma."
        >
          <div className={styles.three}>
            <Choice
              label="Acesso painel"
              value={values.status}
              options={yesOrNo("Liberado", "Bloqueado")}
              onChange={(status) => change({ status })}
            />
            <Choice
              label="Tipo"
              value={values.companyType}
              options={[
                { value: "customer", label: "Cliente" },
                { value: "master", label: "Master" },
              ]}
              onChange={(companyType) => change({ companyType })}
            />
            <Choice
              label="Liberar IA"
              value={values.iaLiberada}
              options={yesOrNo("Sim", "Nao")}
              onChange={(iaLiberada) => change({ iaLiberada })}
            />
          </div>
        </Section>
        <div className={styles.buttons}>
          <ButtonWithSpinner color="inherit" loading={loading} onClick={onCancel}>
            {id ? "Cancelar" : "Limpar"}
          </ButtonWithSpinner>
          {id && (
            <>
              <ButtonWithSpinner color="error" loading={loading} onClick={() => onDelete(values)}>
                Excluir
              </ButtonWithSpinner>
              <ButtonWithSpinner
                variant="outlined"
                loading={loading || reading}
                onClick={withPeople((people) => ({ kind: "password", people }))}
              >
                Senha
              </ButtonWithSpinner>
              <ButtonWithSpinner
                variant="outlined"
                loading={loading || reading}
                onClick={withPeople(([first]) => ({ kind: "user", userId: first?.id }))}
              >
                Usuario
              </ButtonWithSpinner>
            </>
          )}
          <ButtonWithSpinner type="submit" variant="contained" loading={loading}>
            Salvar
          </ButtonWithSpinner>
        </div>
        {opened?.kind === "user" && (
          <CompanyUserModal open onClose={close} userId={opened.userId} companyId={Number(id)} />
        )}
        {opened?.kind === "password" && (
          <CompanyUserPasswordDialog companyId={Number(id)} people={opened.people} onClose={close} />
        )}
      </form>
      <aside className={styles.facts} aria-label="Resumo">
        <h2>Resumo</h2>
        <FactList
          facts={[
            ["Cadastro", id ? `#${id}` : "Novo cliente"],
            ["Acesso", values.status ? "Liberado" : "Bloqueado"],
            ...(id ? [] : [["Admin", values.adminEmail || "Pendente"] as const]),
          ]}
        />
      </aside>
    </div>
  );
}
