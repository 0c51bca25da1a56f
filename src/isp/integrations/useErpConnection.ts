/*
 * Only the fields somebody has edited are held in state, apart from the stored status; erpForm
 * joins the two for the form and again for the body that is saved.
 */
import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { changedSince } from "../../core/data/changedSince";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { withoutBlanks } from "../../core/data/withoutBlanks";
import { toast } from "../../core/notify/toast";
import {
  type Erp,
  type ErpConfigs,
  type ErpStatus,
  erpForm,
  erpNames,
  withoutSecrets,
} from "./erpConnection";
import { readErpStatus, saveErpConfig } from "./erpConnectionService";

/** One ERP's stored connection and what somebody changes in it. */
export function useErpConnection<E extends Erp>(erp: E, onSaved: () => void) {
  const reading = useLoad<ErpStatus<E>>(erp, (signal) => readErpStatus(erp, signal), { report: false });
  const { data: status, reload, setData } = reading;
  const [edited, setEdited] = useState<Partial<ErpConfigs[E]>>({});
  const { saving, run } = useSave();
  useKeepPage(Object.keys(edited).length > 0);

  const save = () =>
    run(async () => {
      // The page may have stood open for long: what a colleague has changed since stays.
      const sent = withoutBlanks(erpForm(erp, await readErpStatus(erp), edited));
      const answer = await saveErpConfig(erp, sent);
      // The order of the spreads decides: withoutSecrets replaces fields of what was sent, and the
      // configuration in the answer replaces both.
      setData(() => ({ ...answer, config: { ...sent, ...withoutSecrets[erp], ...answer.config } }));
      // Typing can go on while the request runs. `edited` is what this save began with and `held`
      // is what is there now, so later changes can be told from those already sent.
      setEdited((held) => changedSince(held, edited));
      toast.success(`Configuração ${erpNames[erp]} salva com sucesso.`);
      onSaved();
    });

  return {
    reading,
    status,
    config: erpForm(erp, status, edited),
    change: (part: Partial<ErpConfigs[E]>) => setEdited((held) => ({ ...held, ...part })),
    saving,
    save,
    reload,
  };
}

export type ErpConnection<E extends Erp> = ReturnType<typeof useErpConnection<E>>;
