/*
 * Lists the lines, lets somebody search them, and opens one of them or a new one in a form beside
 * the list. The opened line and a round counter decide which form is mounted: each opening raises
 * the counter and so begins with empty edits. Saving and removing go through run, change the
 * loaded list at once and then ask the server for it again. Such later answers leave typed text
 * alone; only the refresh button, through former, lets an answer replace it. Before another line
 * or a new one is opened, mayReplace has to agree.
 */
import AddIcon from "@mui/icons-material/Add";
import LineIcon from "@mui/icons-material/DeviceHubOutlined";
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { dropRecord, mergePage, recordIn } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { BelowList } from "../../core/kit/page/BelowList";
import { useAsk } from "../../core/kit/page/useAsk";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { useReplacing } from "../../core/kit/page/useReplacing";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { RefreshButton } from "../area/RefreshButton";
import { SectionHeader } from "../area/SectionHeader";
import { SectionLoading } from "../area/SectionLoading";
import { TelephonyStatusChip } from "../area/TelephonyStatusChip";
import { TrunkDetail } from "./TrunkDetail";
import {
  emptyTrunkForm,
  findTrunks,
  listTrunks,
  removeTrunk,
  saveTrunk,
  type TelephonyTrunk,
  type TrunkForm,
  trunkToForm,
} from "./trunk";
import styles from "./trunks.module.css";

/** The engine registers a line some seconds after it was saved. */
const registrationTime = 4000;

/**
 * undefined means that nothing is chosen yet; the next rendering then opens the first line, if
 * there is one.
 */
type Line = number | "new" | undefined;

/** The company's lines at its carriers. */
export function TrunksPage() {
  const loaded = useLoad("trunks", listTrunks, { report: false });
  const { data: trunks, loading, error, reload, setData } = loaded;
  const { isSaving, run } = useSave();
  const ask = useAsk();
  const below = useOpensBelow();
  const [editor, mayReplace] = useReplacing("O que foi escrito sobre a linha será perdido.");
  const [search, setSearch] = useState("");
  /** Each opening has a form of its own. */
  const [opened, setOpened] = useState<{ line: Line; round: number }>({ line: undefined, round: 0 });
  /** What stood there when somebody asked for the list anew. */
  const [former, setFormer] = useState<Pick<typeof loaded, "data" | "error">>();

  const open = (line: Line) => setOpened(({ round }) => ({ line, round: round + 1 }));
  // The first line stays the chosen one, whatever comes before it in the next answer.
  if (opened.line === undefined && trunks?.[0]) open(trunks[0].id);
  // Runs during rendering, so former has to be emptied first or the condition would hold again
  // each time. Data and error are compared by identity, and a change in either ends the wait.
  if (former && (trunks !== former.data || error !== former.error)) {
    setFormer(undefined);
    // An answer takes the place of what was typed; a failure takes nothing away.
    if (trunks !== former.data && opened.line !== "new") open(opened.line);
  }
  // Undefined for a new line, and also for a chosen one that the latest answer no longer contains.
  const selected = trunks?.find(({ id }) => id === opened.line);
  const found = findTrunks(trunks ?? [], search);

  const save = (edits: Partial<TrunkForm>) =>
    run(
      async () => {
        // The list is read afresh because saveTrunk sends the whole form. If a colleague has
        // changed the host meanwhile and only the port was edited here, the new host is sent along
        // with the edited port instead of being overwritten by the old one.
        const now = selected && (await recordIn(listTrunks(), selected.id));
        const form = { ...(now ? trunkToForm(now) : emptyTrunkForm), ...edits };
        const saved = await saveTrunk(form, now?.id);
        // An answer without provisioning counts as not confirmed, so it gives the warning although
        // the line was saved.
        const { applied, message } = saved?.provisioning ?? {};
        if (applied) toast.success(message || "Linha salva.");
        else toast.warning(message || "Linha salva. A aplicação no motor ainda não foi confirmada.");
        const id = now?.id ?? saved?.id;
        // Without an id there is nothing to put into the list, and the line appears only with the
        // reload.
        if (id) {
          // The password is taken out so that it doesn't stay in the list's data.
          const { password: _password, ...line } = form;
          // The form goes over the fresh record, so fields the form doesn't have, such as
          // liveStatus, survive. Port and channels may be text from the inputs and become numbers
          // again, as in "5061" to 5061.
          const held = {
            ...now,
            ...line,
            id,
            port: Number(form.port),
            maxChannels: Number(form.maxChannels),
          };
          setData((lines) => mergePage(lines ?? [], [held]));
          // Who has opened another line meanwhile stays there.
          if (!now) setOpened((present) => (present === opened ? { ...present, line: id } : present));
        }
        // Fetched now for what was saved, and once more after four seconds for the registration;
        // the third argument of setTimeout is handed to reload.
        reload();
        setTimeout(reload, registrationTime, "background");
      },
      { record: selected?.id ?? "new" },
    );
  const remove = async ({ id, name }: TelephonyTrunk) => {
    if (!(await ask("Remover linha", `Remover a linha "${name}"? Ligações por ela deixam de funcionar.`)))
      return;
    // If removeTrunk fails, the steps after it are skipped, so the line stays in the list and
    // stays open.
    const work = async () => {
      await removeTrunk(id);
      toast.success("Linha removida.");
      setData((lines) => lines && dropRecord(lines, id));
      // Clearing the choice lets the rendering open the first remaining line. Somebody who has
      // opened another line meanwhile stays there.
      setOpened((present) => (present.line === id ? { ...present, line: undefined } : present));
      reload();
    };
    // Uses the same record as saving does, so the form can tell that its line is busy; the action
    // sets the removal apart.
    await run(work, { record: id, action: "remove" });
  };

  return (
    <>
      <SectionHeader
        title="Linhas / Troncos"
        subtitle="Contas SIP das operadoras. Ao salvar, o sistema configura o PABX e verifica a aplicação no motor."
        right={
          <>
            <RefreshButton
              loading={loading}
              onClick={() => {
                // Has to be noted before the reload, since the rendering recognises the answer by
                // its difference from this.
                setFormer({ data: trunks, error });
                reload();
              }}
            />
            <Button
              variant="contained"
              startIcon={<AddIcon />}
              onClick={async () => {
                if (!(await mayReplace())) return;
                below.show();
                open("new");
              }}
            >
              Nova linha
            </Button>
          </>
        }
      />
      {loading && !trunks ? <SectionLoading /> : <LoadNotice of={loaded} />}
      <div className={styles.columns}>
        {trunks && (
          <section aria-label="Linhas" className={styles.list}>
            <TextField
              fullWidth
              size="small"
              type="search"
              placeholder="Buscar linhas..."
              value={search}
              slotProps={{ htmlInput: { "aria-label": "Buscar linhas" } }}
              onChange={({ target }) => setSearch(target.value)}
            />
            {found.map((trunk) => (
              <RowBoundary key={trunk.id} record={trunk}>
                <button
                  type="button"
                  className={styles.line}
                  aria-pressed={trunk === selected}
                  onClick={async () => {
                    // The chosen line can be pressed without a question, because nothing is
                    // replaced then.
                    if (trunk !== selected && !(await mayReplace())) return;
                    below.show();
                    // Pressing the chosen line only brings its form into view; opening it again
                    // would discard what was typed.
                    if (trunk === selected) return;
                    open(trunk.id);
                    // The list may be older than what a colleague has changed since.
                    reload("background");
                  }}
                >
                  <LineIcon />
                  <span className={styles.words}>
                    <strong>{trunk.name}</strong>
                    <small>
                      SIP · {trunk.host} · até&nbsp;{trunk.maxChannels || 1}&nbsp;canais
                    </small>
                  </span>
                  <TelephonyStatusChip status={trunk.liveStatus} />
                </button>
              </RowBoundary>
            ))}
            {found.length === 0 && (
              <p>
                {trunks.length > 0
                  ? "Nenhuma linha encontrada."
                  : "Nenhuma linha cadastrada. Clique em Nova linha."}
              </p>
            )}
          </section>
        )}
        {selected || opened.line === "new" ? (
          <div ref={editor}>
            <BelowList below={below} label="Linha escolhida">
              <TrunkDetail
                key={`${opened.line} ${opened.round}`}
                trunk={selected}
                saving={isSaving({ record: selected?.id ?? "new" })}
                removing={isSaving({ record: selected?.id ?? "new", action: "remove" })}
                onSave={save}
                onCancel={() => open(selected?.id)}
                onRemove={remove}
              />
            </BelowList>
          </div>
        ) : (
          trunks && <p className={styles.card}>Selecione uma linha à esquerda ou crie uma nova.</p>
        )}
      </div>
    </>
  );
}
