/*
 * Checks the SGP access by looking up one subscriber. The typed document is reduced to digits and
 * checked for length here, then sent to the back end without any host or token, so the stored ones
 * are what is tried. Each outcome goes through `tell`, which puts it both in a toast and in a line
 * under the field. A success also informs the parent.
 */
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import ErrorOutlined from "@mui/icons-material/ErrorOutlined";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { backendMessage } from "../../core/http/failure";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { testSgp } from "./erpConnectionService";
import styles from "./integrations.module.css";

interface Props {
  /**
   * False disables the button, as there is no stored access to try.
   */
  configured: boolean;
  /** Called after a test that found the ERP at work. */
  onSuccess: () => void;
}

interface Result {
  status: "success" | "error";
  message: string;
}

/** Tries the stored access to SGP with the document of a subscriber. */
export function SgpTest({ configured, onSuccess }: Props) {
  // Inside this component the name hides the browser's global `document`.
  const [document, setDocument] = useState("");
  // Null before the first test and while one runs, so no result line is drawn then.
  const [result, setResult] = useState<Result | null>(null);
  const { saving: testing, run } = useSave();

  // The status doubles as the name of the toast method, so a new status would need a method of
  // that name.
  const tell = (status: Result["status"], message: string) => {
    setResult({ status, message });
    toast[status](message);
  };

  const testSgpConnection = async () => {
    // Punctuation is dropped: "000.000.000-00" has 14 characters but gives 11 digits and passes as
    // a CPF. The field takes 18 characters, the length of a CNPJ with its punctuation. Check
    // digits are not verified here.
    const digits = document.replace(/\D/g, "");
    if (digits.length !== 11 && digits.length !== 14) {
      tell("error", "Informe um CPF com 11 dígitos ou CNPJ com 14 dígitos.");
      return;
    }
    // Clears the outcome of the previous test, which would otherwise stay in view beside the
    // running one.
    setResult(null);
    await run(
      async () => {
        const { contractsCount } = await testSgp(digits);
        // Null means that no count was given, and gets a text without a number. Zero is a real
        // count and reads "0 contrato(s)".
        tell(
          "success",
          contractsCount === null
            ? "SGP autenticado e consulta concluída."
            : `SGP autenticado: ${contractsCount} contrato(s) localizado(s).`,
        );
        onSuccess();
      },
      {
        action: "test",
        onFailure: (failure) => {
          // The back end's own message wins; the general text stands in when it is null or
          // undefined.
          tell("error", backendMessage(failure) ?? "Não foi possível testar o SGP agora.");
          return true;
        },
      },
    );
  };

  return (
    <div className={styles.part}>
      <h4>Testar identificação</h4>
      <p>Use o CPF/CNPJ de um assinante para validar token, app e permissão da rota.</p>
      <div className={styles.row}>
        <TextField
          size="small"
          label="CPF/CNPJ do assinante"
          autoComplete="off"
          value={document}
          onChange={({ target }) => setDocument(target.value)}
          slotProps={{ htmlInput: { inputMode: "numeric", maxLength: 18 } }}
        />
        <ButtonWithSpinner
          variant="outlined"
          loading={testing}
          loadingPosition="start"
          disabled={!configured}
          onClick={() => void testSgpConnection()}
        >
          {testing ? "Testando..." : "Testar conexão"}
        </ButtonWithSpinner>
      </div>
      {result && (
        <div className={styles.result} data-status={result.status}>
          {result.status === "success" ? <CheckCircleOutlined aria-hidden /> : <ErrorOutlined aria-hidden />}
          {result.message}
        </div>
      )}
    </div>
  );
}
