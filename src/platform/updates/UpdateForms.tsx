/*
 * Holds the forms for registering a server, editing one and making a release. ServerForm does both
 * server jobs, and a null server means a new one; EditedServerForm loads the record first and
 * mounts it only when the data is there. Each form keeps its own values, checks the required text,
 * sends it through useSave and tells its parent after success. An edit reads the server once more
 * just before sending, so that the owner's changes can be merged with newer ones.
 */
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { createMerge } from "../../core/data/onTop";
import { recordIn } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice, Toggle } from "../../core/kit/form/controls";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import styles from "../platform.module.css";
import {
  channelOptions,
  createRelease,
  createServer,
  listServers,
  type NewCredentials,
  releaseFormDefaults,
  type ServerValues,
  serverFormDefaults,
  serverTypeOptions,
  serverValues,
  type UpdateServer,
  updateServer,
} from "./platformUpdates";

interface ServerProps {
  /** None while a new one is registered. */
  server: UpdateServer | null;
  /**
   * Reached from the cancel button, which is drawn for an edit and not for a new server.
   */
  onCancel: () => void;
  /** New credentials are told only now. */
  onSaved: (credentials: NewCredentials | undefined) => void;
}

/** Registers a server, or changes one. */
export function ServerForm({ server, onCancel, onSaved }: ServerProps) {
  // Fixed at mount, as there is no setter: a later server prop changes neither this nor the
  // fields. The merge needs this untouched starting point to tell what the owner has changed, so
  // another server calls for a new mount.
  const [start] = useState<ServerValues>(server ? serverValues(server) : serverFormDefaults);
  // The merge is itself a function, so it is made inside an initializer; React would call a
  // function passed directly and store its result instead.
  const [merge] = useState(() => createMerge(start));
  const [values, setValues] = useState(start);
  // Kept apart from the values because it is an order for this one save and not a property of the
  // server.
  const [rotateTokens, setRotateTokens] = useState(false);
  const { saving, run } = useSave();
  const form = useLockedFields<HTMLFormElement>(saving);
  // Spreads the values of the current render, so call it once per event with all the changes
  // together; of two calls in the same render, the second would undo the first.
  const change = (next: Partial<ServerValues>) => setValues({ ...values, ...next });

  /** What others have changed since the form was opened stays as they left it. */
  const update = async ({ id }: UpdateServer) => {
    // Reads the server as it is at this moment. If the form opened with name "A" and domain "x",
    // the owner typed "B" and someone else has since set the domain to "y", then "B" and "y" are
    // sent.
    const now = serverValues(await recordIn(listServers(), id));
    return updateServer(id, { ...merge(values, now), rotateTokens });
  };
  const save = async () => {
    // The browser lets blanks pass in a required field.
    if (!values.name.trim()) {
      toast.warning("Informe o nome do servidor.");
      return;
    }
    // Filled inside the run and read after it. It stays undefined when the answer brings no
    // credentials, as an edit without new tokens may.
    let credentials: NewCredentials | undefined;
    const saved = await run(async () => {
      // The read before an edit belongs to the same run, so if it fails nothing is sent and the
      // save counts as failed.
      const answer = server ? await update(server) : await createServer(values);
      const made = answer?.generatedCredentials;
      // The answer's credentials carry the two tokens and no name, so the typed name is added for
      // the dialog that shows them.
      if (made) credentials = { ...made, server: values.name };
    });
    // After a failure the values stay in the fields and the owner can send them again.
    if (!saved) return;
    toast.success(server ? "Servidor atualizado." : "Servidor cadastrado com tokens gerados.");
    // The form for a new server stays on the page, so it is emptied for the next one. An edit
    // keeps its values, since its parent closes it.
    if (!server) setValues(serverFormDefaults);
    // Called without credentials too, because the parent also reloads its list on this signal.
    onSaved(credentials);
  };
  // Limited to the keys that hold text, so the computed key in change can't put a string into the
  // auto-update flag. The name takes the focus only in an edit, which opens on request; the form
  // for a new server is there from the start and would steal it.
  const text = (name: "name" | "ip" | "domain" | "currentVersion", label: string, required = false) => (
    <TextField
      size="small"
      label={label}
      required={required}
      autoFocus={server !== null && name === "name"}
      value={values[name]}
      onChange={({ target }) => change({ [name]: target.value })}
    />
  );
  const title = server ? "Editar servidor" : "Cadastrar servidor";
  return (
    <form
      ref={form}
      className={styles.box}
      aria-label={title}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        void save();
      }}
    >
      <h2>{title}</h2>
      <div className={styles.fields}>
        {text("name", "Nome", true)}
        <Choice
          label="Tipo"
          value={values.type}
          options={serverTypeOptions}
          onChange={(type) => change({ type })}
        />
        <Choice
          label="Canal"
          value={values.updateChannel}
          options={channelOptions}
          onChange={(updateChannel) => change({ updateChannel })}
        />
        {text("ip", "IP")}
        {text("domain", "Domínio")}
        {text("currentVersion", "Versão atual")}
      </div>
      <div className={styles.line}>
        <Toggle
          label="Update automático"
          checked={values.allowAutoUpdate}
          onChange={(allowAutoUpdate) => change({ allowAutoUpdate })}
        />
        {server && <Toggle label="Rotacionar tokens" checked={rotateTokens} onChange={setRotateTokens} />}
      </div>
      <div className={styles.line}>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
          {server ? "Salvar servidor" : "Criar servidor e gerar tokens"}
        </ButtonWithSpinner>
        {server && (
          <Button color="inherit" disabled={saving} onClick={onCancel}>
            Cancelar edição
          </Button>
        )}
      </div>
    </form>
  );
}

interface EditProps extends Omit<ServerProps, "server"> {
  id: number;
}

/** Changes a server, as it is now. */
export function EditedServerForm({ id, ...props }: EditProps) {
  // There is no request for a single server, so the record is picked from the whole list by its
  // id.
  const reading = useLoad(id, (signal) => recordIn(listServers(signal), id));
  // ServerForm takes its starting values at mount, so it may be drawn only once the record is
  // there. Until then the notice stands in its place, with a way to cancel even if the load fails.
  if (reading.data) return <ServerForm server={reading.data} {...props} />;
  return (
    <section className={styles.box}>
      <h2>Editar servidor</h2>
      <LoadNotice of={reading} rows={6} />
      <div>
        <Button color="inherit" onClick={props.onCancel}>
          Cancelar edição
        </Button>
      </div>
    </section>
  );
}

/** Makes a release that can then be published to the servers. */
export function ReleaseForm({ onSaved }: { onSaved: () => void }) {
  // The defaults also hold a status of "approved" that has no field in this form, so it goes out
  // unchanged with each release.
  const [values, setValues] = useState(releaseFormDefaults);
  const { saving, run } = useSave();
  const form = useLockedFields<HTMLFormElement>(saving);
  const change = (next: Partial<typeof values>) => setValues({ ...values, ...next });
  const save = async () => {
    // Trimming serves the test alone: "   " is refused, while " 1.0 " passes and is sent with its
    // blanks.
    if (!values.version.trim() || !values.changelog.trim()) {
      toast.warning("Informe a versão e o changelog.");
      return;
    }
    if (!(await run(() => createRelease(values)))) return;
    toast.success("Release gerada e registrada.");
    // Emptied only after success; a failed request returns above with the changelog still in its
    // field.
    setValues(releaseFormDefaults);
    onSaved();
  };
  const title = "Gerar Release Estável";
  return (
    <form
      ref={form}
      className={styles.box}
      aria-label={title}
      onSubmit={(event) => {
        event.preventDefault();
        void save();
      }}
    >
      <h2>{title}</h2>
      <div className={styles.fields}>
        <TextField
          size="small"
          required
          label="Versão"
          placeholder="6.6.2"
          value={values.version}
          onChange={({ target }) => change({ version: target.value })}
        />
        <Choice
          label="Canal"
          value={values.channel}
          options={channelOptions}
          onChange={(channel) => change({ channel })}
        />
      </div>
      <TextField
        multiline
        minRows={3}
        required
        label="Changelog"
        value={values.changelog}
        onChange={({ target }) => change({ changelog: target.value })}
      />
      <div>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
          {title}
        </ButtonWithSpinner>
      </div>
    </form>
  );
}
