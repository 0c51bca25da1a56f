/*
 * Takes the data of a new company, saves it and returns to the customer list. Saving and inviting
 * the administrator are two results: the company can be stored although the mail was not accepted,
 * and the toast tells which case it was. The form is rendered only after the access check lets the
 * user in.
 */
import InfoIcon from "@mui/icons-material/InfoOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { asFailure, backendKey } from "../../core/http/failure";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { useGo } from "../../core/routes/useGo";
import { CompanyForm } from "./CompanyForm";
import { type CompanyValues, companyErrorText, companyFormDefaults } from "./company";
import styles from "./customers.module.css";
import { PlatformAccess } from "./PlatformAccess";
import { useCompanies } from "./useCompanies";

const invited = "Cliente cadastrado e convite de acesso enviado.";
/**
 * Shown as a warning, not as a failure: the company exists by then, and sending the form again
 * would be the wrong cure.
 */
const notInvited =
  "Cliente cadastrado, mas o convite nao foi aceito pelo servidor de e-mail. Reenvie pela lista de clientes.";

function Register() {
  const go = useGo();
  const { save } = useCompanies();
  const { saving, run } = useSave();
  const [start, setStart] = useState(companyFormDefaults);

  // Resolves to true when the company was saved and to false when it wasn't, so the form can tell
  // the two apart.
  const create = async (company: Partial<CompanyValues>) => {
    let told = false;
    const created = await run(
      async () => {
        // The answer leaves the task through the outer variable. Only an explicit true counts as
        // invited; an absent answer or field leads to the warning.
        told = (await save(company))?.invitationEmailSent === true;
      },
      { failureText: (failure) => companyErrorText(backendKey(failure) ?? asFailure(failure).message) },
    );
    // After a failure the page stays where it is, so the entries can be corrected and sent again.
    if (!created) return false;
    if (told) toast.success(invited);
    else toast.warning(notInvited);
    go(paths.customers);
    return true;
  };

  // Cancel sets a fresh copy of the defaults, because React skips a state update that passes the
  // same object. Delete does nothing, as there is no stored company yet.
  return (
    <MainContainer>
      <MainHeader
        title="Cadastrar cliente"
        right={
          <Button variant="outlined" onClick={() => go(paths.customers)}>
            Voltar para lista
          </Button>
        }
      />
      <div className={styles.content}>
        <div className={styles.lead}>
          <h2>Cadastro completo do cliente</h2>
          <p>Preencha os dados da empresa e de quem vai administrar o painel dela.</p>
        </div>
        <p className={styles.intro}>
          <InfoIcon fontSize="small" />O administrador recebe um convite por e-mail e cria a propria senha.
        </p>
        <div className={styles.card}>
          <CompanyForm
            initialValue={start}
            loading={saving}
            onSubmit={create}
            onCancel={() => setStart({ ...companyFormDefaults })}
            onDelete={() => undefined}
          />
        </div>
      </div>
    </MainContainer>
  );
}

/** Takes a new company in. */
export default function CustomerRegisterPage() {
  // Register is handed over as a child, so its hooks don't run until PlatformAccess renders it.
  return (
    <PlatformAccess title="Cadastrar cliente" refusal="Seu perfil nao pode cadastrar clientes da plataforma.">
      <Register />
    </PlatformAccess>
  );
}
