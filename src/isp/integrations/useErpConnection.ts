import { useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";
import {
  changedSince,
  type Erp,
  type ErpConfigs,
  type ErpStatus,
  erpForm,
  erpNames,
  withoutSecrets,
} from "./erpConnection";
import { readErpStatus, saveErpConfig } from "./erpConnectionService";

/** One ERP's stored connection and what somebody changes in it. */
export function useErpConnection<E extends Erp>(erp: E) {
  const {
    data: status,
    reload,
    setData,
  } = useLoad<ErpStatus<E>>(erp, (signal) => readErpStatus(erp, signal));
  const [edited, setEdited] = useState<Partial<ErpConfigs[E]>>({});
  const { saving, run } = useSave();
  useKeepPage(Object.keys(edited).length > 0);

  const save = () =>
    run(async () => {
      // What nobody has seen must not be overwritten with the values of a new connection.
      const stored = status ?? (await readErpStatus(erp));
      if (!status) setData(() => stored);
      const sent = erpForm(erp, stored, edited);
      const answer = await saveErpConfig(erp, sent);
      setData(() => ({ ...answer, config: { ...sent, ...withoutSecrets[erp], ...answer.config } }));
      setEdited((held) => changedSince(held, edited));
      toast.success(`Configuração ${erpNames[erp]} salva com sucesso.`);
    });

  return {
    status,
    config: erpForm(erp, status, edited),
    change: (part: Partial<ErpConfigs[E]>) => setEdited((held) => ({ ...held, ...part })),
    saving,
    save,
    reload,
  };
}

export type ErpConnection<E extends Erp> = ReturnType<typeof useErpConnection<E>>;
