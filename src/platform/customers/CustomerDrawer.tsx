/*
 * Edits one existing customer in a drawer that is open for as long as there is a company id.
 * Opening reads the company and keeps those values twice: as the start of the form and as the base
 * of a merge. Saving reads the company once more and merges the typed values with what is stored
 * now, before it sends anything. Saving and removing share one busy flag, which also keeps the
 * drawer from being closed meanwhile, and both close it before they tell the caller.
 */
import CloseIcon from "@mui/icons-material/Close";
import Drawer from "@mui/material/Drawer";
import IconButton from "@mui/material/IconButton";
import type { MouseEvent } from "react";
import { dialogFrame } from "../../core/browser/reloadGuard";
import { createMerge } from "../../core/data/onTop";
import { recordIn } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { slippedBeside } from "../../core/kit/dialog/slippedBeside";
import { Title } from "../../core/kit/page/Title";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import { CompanyForm } from "./CompanyForm";
import { type CompanyValues, companyValues, failureTextOr } from "./company";
import styles from "./customers.module.css";
import { useCompanies } from "./useCompanies";

interface Props {
  /** Whom it edits; null while it is closed. */
  companyId: number | null;
  onClose: () => void;
  onSaved: (company: Partial<CompanyValues>) => void;
  onRemoved: (id: number) => void;
}

/** Edits one of the platform's customers, as the company is now. */
export function CustomerDrawer({ companyId, onClose, onSaved, onRemoved }: Props) {
  const ask = useAsk();
  const service = useCompanies();
  const { saving, run } = useSave();
  // Takes the company out of the full list, so each reading fetches that list again. It serves the
  // opening and the moment just before a save.
  const readValues = async () => companyValues(await recordIn(service.list(), Number(companyId)));
  // The values and the merge must come from the same reading, because the merge takes them as the
  // state the editing started from.
  const begin = async () => {
    const began = await readValues();
    return { began, merge: createMerge(began) };
  };
  // The id is the key of the load, so another customer is read anew. Errors appear through the
  // notice in the drawer's body.
  const reading = useLoad(companyId, begin, { report: false, reread: false });
  const { began, merge } = reading.data ?? {};

  const save = async (typed: Partial<CompanyValues>) => {
    // Before the reading has succeeded there is no base to merge with, so nothing is sent.
    if (!began || !merge) return false;
    // `typed` may hold only part of the fields; those it lacks are filled from the start, so the
    // merge gets a complete company.
    const whole = { ...began, ...typed };
    // Replaced inside the run by what was really sent, so that the caller learns the merged fields
    // and not merely the typed ones.
    let company: Partial<CompanyValues> = typed;
    const saved = await run(
      async () => {
        // The second reading brings in what was changed elsewhere since the drawer opened. The
        // administrator's two fields are taken out because they belong to creating a company and
        // have no place in an update.
        const { adminName, adminEmail, ...fields } = merge(whole, await readValues());
        company = fields;
        await service.update(fields);
      },
      { failureText: failureTextOr("Nao foi possivel atualizar o cliente.") },
    );
    // False makes the form keep its input, and the drawer stays open for another attempt.
    if (!saved) return false;
    toast.success("Cliente atualizado com sucesso.");
    onClose();
    onSaved(company);
    return true;
  };
  const remove = async (id: number) => {
    const question = "Deseja realmente excluir este cliente da plataforma?";
    // Declining ends it before any request is made.
    if (!(await ask("Excluir cliente", question, { color: "error" }))) return;
    const failureText = failureTextOr("Nao foi possivel remover o cliente.");
    // The id and not the form's values decide what is removed, so unsaved edits play no part.
    if (!(await run(() => service.remove(id), { action: "remove", failureText }))) return;
    toast.success("Cliente removido com sucesso.");
    onClose();
    onRemoved(id);
  };

  return (
    <Drawer
      anchor="right"
      open={companyId !== null}
      onClose={(event: MouseEvent, reason) => !saving && !slippedBeside(event, reason) && onClose()}
      slotProps={{
        paper: { ...dialogFrame, className: styles.drawer, role: "dialog", "aria-label": "Editar cliente" },
      }}
    >
      <header>
        <div>
          <Title>Editar cliente</Title>
          <p>Cadastro, acesso e pessoas da empresa.</p>
        </div>
        <IconButton aria-label="Fechar edicao" disabled={saving} onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <div className={styles.drawerBody}>
        {companyId !== null && <LoadNotice of={reading} rows={6} />}
        {began && (
          <CompanyForm
            initialValue={began}
            loading={saving}
            onSubmit={save}
            onDelete={({ id }) => void remove(Number(id))}
            onCancel={onClose}
          />
        )}
      </div>
    </Drawer>
  );
}
