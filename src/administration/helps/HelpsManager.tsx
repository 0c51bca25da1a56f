import Paper from "@mui/material/Paper";
import { useRef, useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { useAsk } from "../../core/kit/page/useAsk";
import { toast } from "../../core/notify/toast";
import { useHelps } from "../../core/services/useHelps";
import { HelpForm } from "./HelpForm";
import styles from "./HelpsManager.module.css";
import { HelpsTable } from "./HelpsTable";
import type { Help } from "./help";
import { type HelpValues, helpBody } from "./helpForm";

/** Says a fixed word of a failure, whatever the back end says. */
const tell = (text: string) => ({ failureText: () => text });

/** Where the help centre's contents are written: the form above, what there is below. */
export function HelpsManager() {
  const service = useHelps<Help>();
  const ask = useAsk();
  const { saving, run } = useSave();
  const [edited, setEdited] = useState<{ help?: Help; opening: number }>({ opening: 0 });
  const form = useRef<HTMLDivElement>(null);
  const helps = useLoad(
    "helps",
    () =>
      service.findAll({ includeInactive: true }).then(
        ({ records }) => records ?? [],
        (failure) => {
          toast.error("Nao foi possivel carregar a Central de Ajuda.");
          throw failure;
        },
      ),
    { report: false },
  );

  // Each content gets a form of its own.
  const edit = (help?: Help) => setEdited(({ opening }) => ({ help, opening: opening + 1 }));
  const finish = (text: string) => {
    helps.reload();
    edit();
    toast.success(text);
  };

  const save = async (values: HelpValues) => {
    const sent = helpBody(values, edited.help);
    const done = await run(
      () => (edited.help ? service.update(sent) : service.save(sent)),
      tell("Nao foi possivel salvar. Verifique titulo, tipo, link e campos obrigatorios."),
    );
    if (done) finish("Conteudo salvo com sucesso.");
  };

  const remove = async () => {
    const id = edited.help?.id;
    const question = "Tem certeza que deseja excluir este item da Central de Ajuda?";
    if (!id || !(await ask("Excluir conteudo", question))) return;
    if (await run(() => service.remove(id), tell("Nao foi possivel excluir o conteudo."))) {
      finish("Conteudo excluido com sucesso.");
    }
  };

  return (
    <Paper variant="outlined" className={styles.manager}>
      <div ref={form}>
        <HelpForm
          key={edited.opening}
          help={edited.help}
          busy={saving}
          onSave={(values) => void save(values)}
          onDelete={() => void remove()}
          onClear={() => edit()}
        />
      </div>
      <HelpsTable
        helps={helps}
        onChoose={(help) => {
          edit(help);
          form.current?.scrollIntoView({ block: "start" });
        }}
      />
    </Paper>
  );
}
