import AddIcon from "@mui/icons-material/Add";
import LineIcon from "@mui/icons-material/DeviceHubOutlined";
import RefreshIcon from "@mui/icons-material/Refresh";
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { SectionHeader } from "../area/SectionHeader";
import { SectionLoading } from "../area/SectionLoading";
import { TelephonyStatusChip } from "../area/TelephonyStatusChip";
import { TrunkDetail } from "./TrunkDetail";
import { findTrunks, listTrunks, removeTrunk, saveTrunk, type TelephonyTrunk, type TrunkForm } from "./trunk";
import styles from "./trunks.module.css";

/** The engine registers a line some seconds after it was saved. */
const registrationTime = 4000;

/** The company's lines at its carriers. */
export function TrunksPage() {
  const { data: trunks, loading, error, reload, setData } = useLoad("trunks", listTrunks);
  const { saving, run } = useSave();
  const ask = useAsk();
  const [search, setSearch] = useState("");
  /** None chooses the first line. */
  const [chosen, setChosen] = useState<number | "new">();
  /** Counts what makes a form begin anew. */
  const [round, setRound] = useState(0);

  const selected = chosen === "new" ? undefined : (trunks?.find(({ id }) => id === chosen) ?? trunks?.[0]);
  const found = findTrunks(trunks ?? [], search);
  const begin = (next: number | "new" | undefined) => {
    setChosen(next);
    setRound(round + 1);
  };
  const save = (form: TrunkForm) =>
    run(async () => {
      const saved = await saveTrunk(form, selected?.id);
      const { applied, message } = saved?.provisioning ?? {};
      if (applied) toast.success(message || "Linha salva.");
      else toast.warning(message || "Linha salva. A aplicação no motor ainda não foi confirmada.");
      const id = saved?.id;
      if (!selected && id) {
        // Until the list is read again, no other line takes the place of the new one.
        const { password: _password, ...line } = form;
        const added = { ...line, id, port: Number(form.port), maxChannels: Number(form.maxChannels) };
        setData((held) => [...(held ?? []).filter((one) => one.id !== id), added]);
        setChosen(id);
      }
      reload();
      setTimeout(reload, registrationTime, "background");
    });
  const remove = async ({ id, name }: TelephonyTrunk) => {
    if (!(await ask("Remover linha", `Remover a linha "${name}"? Ligações por ela deixam de funcionar.`)))
      return;
    await run(async () => {
      await removeTrunk(id);
      toast.success("Linha removida.");
      begin(undefined);
      reload();
    });
  };

  return (
    <>
      <SectionHeader
        title="Linhas / Troncos"
        subtitle="Contas SIP das operadoras. Ao salvar, o sistema configura o PABX e verifica a aplicação no motor."
        right={
          <>
            <Button
              startIcon={<RefreshIcon />}
              disabled={loading}
              onClick={() => {
                setRound(round + 1);
                reload();
              }}
            >
              Atualizar
            </Button>
            <Button variant="contained" startIcon={<AddIcon />} onClick={() => begin("new")}>
              Nova linha
            </Button>
          </>
        }
      />
      {!trunks && (error && !loading ? <LoadFailure onRetry={reload} /> : <SectionLoading />)}
      {trunks && (
        <div className={styles.columns}>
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
                  onClick={() => begin(trunk.id)}
                >
                  <LineIcon />
                  <span className={styles.words}>
                    <strong>{trunk.name}</strong>
                    <small>
                      SIP · {trunk.host} · até {trunk.maxChannels || 1} canais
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
          {selected || chosen === "new" ? (
            <TrunkDetail
              key={`${selected?.id ?? "new"} ${round}`}
              trunk={selected}
              saving={saving}
              onSave={save}
              onCancel={() => begin(selected?.id)}
              onRemove={remove}
            />
          ) : (
            <p className={styles.card}>Selecione uma linha à esquerda ou crie uma nova.</p>
          )}
        </div>
      )}
    </>
  );
}
