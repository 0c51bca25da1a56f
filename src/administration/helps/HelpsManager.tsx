/*
 * Lets an administrator add, change and delete help contents, with a form above the table of
 * stored ones. Choosing a row sets the id being edited, and its record is read afresh before the
 * form appears; saving reads it once more and merges the typed values into it. A save or deletion
 * that went through ends in one shared step, which patches the held list, asks for it again and
 * goes back to an empty form.
 */
import Paper from "@mui/material/Paper";
import { useState } from "react";
import { createMerge } from "../../core/data/onTop";
import { dropRecord, putRecord, recordIn } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { BelowList } from "../../core/kit/page/BelowList";
import { useAsk } from "../../core/kit/page/useAsk";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { useReplacing } from "../../core/kit/page/useReplacing";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import { HelpForm } from "./HelpForm";
import styles from "./HelpsManager.module.css";
import { HelpsTable } from "./HelpsTable";
import type { Help } from "./help";
import { type HelpValues, helpBody, helpValues } from "./helpValues";
import { useHelps } from "./useHelps";

/** Says a fixed word of a failure, whatever the back end says. */
const tell = (text: string) => ({ failureText: () => text });

/** Where the help centre's contents are written: the form above, what there is below. */
export function HelpsManager() {
  const service = useHelps();
  const ask = useAsk();
  const { saving, isSaving, run } = useSave();
  // No id stands for a new content. The counter is part of the load's key and is also the form's
  // key: opening content 5 twice gives "5 1" and then "5 2", so it is read again and its form
  // starts over.
  const [edited, setEdited] = useState<{ id?: number; opening: number }>({ opening: 0 });
  const form = useOpensBelow();
  const [manager, mayReplace] = useReplacing("O que foi escrito neste conteúdo será perdido.");
  const listAll = () => service.findAll({ includeInactive: true }).then(({ records }) => records ?? []);
  const readNow = (id: number) => recordIn(listAll(), id);
  const helps = useLoad("helps", listAll, { report: false });
  const { id } = edited;
  // The list may be older than what a colleague has written since.
  const begin = async () => {
    const help = await readNow(id!);
    return { help, merge: createMerge(helpValues(help)) };
  };
  const opened = useLoad(id ? `${id} ${edited.opening}` : null, begin, { report: false, reread: false });

  // Each content gets a form of its own.
  const edit = (id?: number) => setEdited(({ opening }) => ({ id, opening: opening + 1 }));
  const finish = (text: string, change: (helps: Help[]) => Help[]) => {
    // Shows the change at once, before the reload answers. A list that has not loaded yet is left
    // as it is.
    helps.setData((held) => held && change(held));
    helps.reload();
    // Whoever has opened another content meanwhile goes on with that.
    setEdited((held) => (held === edited ? { opening: held.opening + 1 } : held));
    toast.success(text);
  };

  const save = async (values: HelpValues) => {
    let saved: Partial<Help> = {};
    const write = async () => {
      if (!id) {
        saved = await service.save(helpBody(values));
        return;
      }
      const now = await readNow(id);
      // The merge has three states to go by: what the form opened with, what was typed, and what
      // is stored now. Passing the fresh record to helpBody as well keeps the fields that the form
      // lacks, among them the id that the update's address needs.
      saved = helpBody(opened.data!.merge(values, helpValues(now)), now);
      await service.update(saved);
    };
    const failed = "Nao foi possivel salvar. Verifique titulo, tipo, link e campos obrigatorios.";
    if (!(await run(write, tell(failed)))) return;
    // A created content whose answer bears no id is not put in the list here; it comes with the
    // reload.
    finish("Conteudo salvo com sucesso.", (held) => (saved.id ? putRecord(held, saved as Help) : held));
  };

  const choose = async ({ id }: Help) => {
    // This has to come before the id changes, because the new key discards the form and what was
    // typed in it.
    if (!(await mayReplace())) return;
    edit(id);
    form.show();
  };

  const remove = async () => {
    const question = "Tem certeza que deseja excluir este item da Central de Ajuda?";
    if (!id || !(await ask("Excluir conteudo", question))) return;
    // The form's removing flag asks for this same action name, so the two must stay equal.
    const how = { action: "remove", ...tell("Nao foi possivel excluir o conteudo.") };
    if (!(await run(() => service.remove(id), how))) return;
    finish("Conteudo excluido com sucesso.", (held) => dropRecord(held, id));
  };

  // A stored content's form waits for its record, since the form would otherwise begin with a new
  // content's values. The table is left out when loading failed and there is no earlier list to
  // show.
  return (
    <Paper ref={manager} variant="outlined" className={styles.manager}>
      <BelowList above below={form} label="Conteudo">
        {id && !opened.data ? (
          <LoadNotice of={opened} rows={6} />
        ) : (
          <HelpForm
            key={edited.opening}
            help={opened.data?.help}
            busy={saving}
            removing={isSaving({ action: "remove" })}
            onSave={(values) => void save(values)}
            onDelete={() => void remove()}
            onClear={() => edit()}
          />
        )}
      </BelowList>
      <LoadNotice of={helps} unread="Nao foi possivel carregar a Central de Ajuda." />
      {(helps.data || !helps.error) && <HelpsTable helps={helps} onChoose={(help) => void choose(help)} />}
    </Paper>
  );
}
