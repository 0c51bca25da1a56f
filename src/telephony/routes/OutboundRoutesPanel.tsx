/*
 * Lists the outgoing routes and lets the user add, switch and remove them. Lines and routes are
 * loaded together, because the table and the form both need the lines by name. Each change goes
 * through act, which runs the request, reports success, corrects the shown list where it can and
 * then loads again. The new route's form belongs to the parent, and is reset only after it was
 * created.
 */
import AddIcon from "@mui/icons-material/Add";
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import type { Dispatch, SetStateAction } from "react";
import { dropRecord } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave, type WorkOptions } from "../../core/data/useSave";
import { wholeList } from "../../core/data/wholeList";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { useAsk } from "../../core/kit/page/useAsk";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { toast } from "../../core/notify/toast";
import { listTrunks } from "../trunks/trunk";
import {
  adjustmentText,
  createOutboundRoute,
  listOutboundRoutes,
  type OutboundRoute,
  type OutboundRouteForm,
  outboundRouteDefaults,
  removeOutboundRoute,
  switchOutboundRoute,
  trunkName,
} from "./outboundRoute";
import styles from "./routes.module.css";

/**
 * Both lists or none: if one request fails, the whole load fails, so routes never appear beside
 * lines that could not be read. The signal goes to both, so one abort ends the two.
 */
async function read(signal: AbortSignal) {
  const [trunks, routes] = await Promise.all([listTrunks(signal), listOutboundRoutes(signal)]);
  return { trunks, routes };
}

interface Props {
  /** The new route, as far as it is typed. */
  form: OutboundRouteForm;
  /**
   * It must accept a function as well as a value, since change and add both work from the state
   * held at that moment.
   */
  setForm: Dispatch<SetStateAction<OutboundRouteForm>>;
}

/** By which line each kind of number leaves. What is changed here holds at once. */
export function OutboundRoutesPanel({ form, setForm }: Props) {
  // The state of the load goes to LoadNotice and to the table below, so a failure has its place on
  // the page.
  const loaded = useLoad("outbound", read, { report: false });
  // Asked without arguments, isSaving concerns the form and its button; asked with a record and an
  // action, it concerns a single button of a single row.
  const { isSaving, run } = useSave();
  const ask = useAsk();
  const area = useLockedFields<HTMLFormElement>(isSaving());
  // The lines fall back to an empty list so that names and choices can be built before anything
  // has arrived. The routes stay undefined, so that "not loaded" is not taken for "no routes".
  const { trunks = [], routes } = loaded.data ?? {};

  // The patch goes into the state as it is at that moment, so two changes in quick succession both
  // survive. Each change makes a new object, and the page's check for a begun form, like the
  // comparison in add, relies on that.
  const change = (patch: Partial<OutboundRouteForm>) => setForm((held) => ({ ...held, ...patch }));
  // Gives false when the work did not succeed, and then there is no message, no change to the list
  // and no reload. A caller that knows the outcome passes shows, which makes it visible without
  // waiting for the reload. Creation passes none and leaves the new row to the reload.
  const act = async (
    work: () => Promise<unknown>,
    done: string,
    of?: WorkOptions,
    shows?: (held: OutboundRoute[]) => OutboundRoute[],
  ) => {
    if (!(await run(work, of))) return false;
    toast.success(done);
    // Only data that is there is changed. The lines stay as they are, and the reload that follows
    // brings the server's own list.
    if (shows) loaded.setData((data) => data && { ...data, routes: shows(data.routes) });
    loaded.reload();
    return true;
  };
  // The form is emptied only if it is still the object that was sent. Whatever was changed while
  // the request ran made a new object, and that stays.
  const add = async () => {
    if (await act(() => createOutboundRoute(form), "Rota de saída criada e aplicada."))
      setForm((held) => (held === form ? outboundRouteDefaults : held));
  };
  // Nothing is sent unless the question is confirmed. The row then goes from the shown list by its
  // id, even before the reload.
  const remove = async ({ id, name }: OutboundRoute) => {
    if (await ask("Remover rota", `Remover a rota "${name}"?`))
      await act(
        () => removeOutboundRoute(id),
        "Rota removida.",
        { record: id, action: "remove" },
        (held) => dropRecord(held, id),
      );
  };

  // Builds a text field bound to one entry of the form. The cleaning runs on each change, before
  // the text is stored: in the field for digits in front, "(75)" becomes "75", and a typed pattern
  // "_9x" becomes "_9X". The extras are spread before label, value and onChange, so they can add a
  // type or a hint but cannot cut the field off from the form.
  const field = (
    name: "name" | "dialPattern" | "prependDigits" | "stripDigits",
    label: string,
    clean?: (text: string) => string,
    more: TextFieldProps = {},
  ) => (
    <TextField
      size="small"
      autoComplete="off"
      {...more}
      label={label}
      value={form[name]}
      onChange={({ target }) => change({ [name]: clean ? clean(target.value) : target.value })}
    />
  );
  // The same choices serve both fields. The backup line puts a 0 for "none" before them, while 0
  // as the main line keeps the submit button disabled.
  const lines = trunks.map(({ id, name }) => ({ value: id, label: name }));
  const columns: AdminColumn<OutboundRoute>[] = [
    { key: "name", label: "Nome", align: "left", cell: ({ name }) => name },
    { key: "pattern", label: "Padrão", align: "left", cell: ({ dialPattern }) => dialPattern },
    { key: "change", label: "Ajuste", wideOnly: true, cell: adjustmentText },
    {
      key: "line",
      label: "Linha",
      align: "left",
      cell: ({ primaryTrunkId }) => trunkName(trunks, primaryTrunkId),
    },
    {
      key: "backup",
      label: "Reserva",
      align: "left",
      wideOnly: true,
      // A route without a backup line shows "-", which trunkName gives for null, undefined and 0.
      cell: ({ backupTrunkId }) => trunkName(trunks, backupTrunkId),
    },
    {
      key: "state",
      label: "Situação",
      wideOnly: true,
      // Only an explicit false is inactive; a route without the field counts as active. The button
      // in the last column and switchOutboundRoute read it the same way, and the three must agree.
      cell: ({ active }) => (active === false ? "Inativa" : "Ativa"),
    },
    {
      key: "actions",
      label: "Ações",
      unseen: true,
      tight: true,
      // The visible words are the same in each row, so the labels add the route's name for screen
      // readers. Switching changes only this route in the shown list: with active false it becomes
      // true, otherwise false.
      cell: (route) => (
        <>
          <ButtonWithSpinner
            size="small"
            loading={isSaving({ record: route.id, action: "switch" })}
            aria-label={`${route.active === false ? "Ativar" : "Desativar"} ${route.name}`}
            onClick={() =>
              void act(
                () => switchOutboundRoute(route),
                route.active === false ? "Rota ativada." : "Rota desativada.",
                { record: route.id, action: "switch" },
                (held) =>
                  held.map((one) => (one.id === route.id ? { ...one, active: route.active === false } : one)),
              )
            }
          >
            {route.active === false ? "Ativar" : "Desativar"}
          </ButtonWithSpinner>
          <ButtonWithSpinner
            size="small"
            color="error"
            loading={isSaving({ record: route.id, action: "remove" })}
            aria-label={`Remover ${route.name}`}
            onClick={() => void remove(route)}
          >
            Remover
          </ButtonWithSpinner>
        </>
      ),
    },
  ];
  return (
    <>
      <LoadNotice of={loaded} />
      <form
        ref={area}
        className={styles.form}
        aria-label="Nova rota de saída"
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew. The
          // required fields are not checked in add but by the disabled button, which also keeps
          // Enter from submitting.
          event.preventDefault();
          void add();
        }}
      >
        {field("name", "Nome *")}
        {field("dialPattern", "Padrão discado *", (text) => text.toUpperCase(), {
          helperText: "Ex.: _[1-9][1-9]9XXXXXXXX (celular com DDD).",
        })}
        {field("prependDigits", "Acrescentar na frente", (text) => text.replace(/\D/g, ""), {
          helperText: "Ex.: 75 para números locais.",
        })}
        {field("stripDigits", "Remover dígitos iniciais", undefined, { type: "number" })}
        <Choice
          label="Linha principal *"
          value={form.primaryTrunkId}
          options={lines}
          onChange={(primaryTrunkId) => change({ primaryTrunkId })}
        />
        <Choice
          label="Linha reserva"
          value={form.backupTrunkId}
          options={[{ value: 0, label: "Nenhuma" }, ...lines]}
          onChange={(backupTrunkId) => change({ backupTrunkId })}
        />
        <ButtonWithSpinner
          type="submit"
          variant="contained"
          startIcon={<AddIcon />}
          loading={isSaving()}
          loadingPosition="start"
          disabled={!form.name || !form.dialPattern || !form.primaryTrunkId}
        >
          Adicionar
        </ButtonWithSpinner>
      </form>
      <p className={styles.note}>Ligações internacionais (00 e +) ficam bloqueadas por segurança.</p>
      <AdminTable
        label="Rotas de saída"
        list={wholeList({ ...loaded, data: routes })}
        columns={columns}
        empty={{ titulo: "Nenhuma rota de saída.", descricao: " " }}
      />
    </>
  );
}
