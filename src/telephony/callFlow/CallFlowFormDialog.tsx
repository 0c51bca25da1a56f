import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useRef, useState } from "react";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { TextArea, Toggle } from "../../core/kit/form/controls";
import { IvrFields, RouteFields } from "./CallFields";
import { audioCategoryLabels, type CallFlowForm, type CallFlowKind, callFlowTitles } from "./callFlow";
import styles from "./callFlow.module.css";
import { OptionSelect } from "./callFlowFields";
import type { CallFlowLookups } from "./callFlowService";
import { HolidayFields, MusicFields, ScheduleFields } from "./TimeAndMusicFields";

export interface FieldsProps {
  form: CallFlowForm;
  change: (patch: Partial<CallFlowForm>) => void;
  lookups: CallFlowLookups;
  busy: boolean;
  onListen: (id: number | string, name: string) => void;
}

interface Props {
  kind: CallFlowKind;
  initial: CallFlowForm;
  lookups: CallFlowLookups;
  busy: boolean;
  onListen: FieldsProps["onListen"];
  onClose: () => void;
  onSave: (form: CallFlowForm, file: File | null) => void;
}

const fieldsOf = {
  ivrs: IvrFields,
  schedules: ScheduleFields,
  holidays: HolidayFields,
  music: MusicFields,
  routes: RouteFields,
  audios: null,
};

const formats = ".wav,.mp3,.ogg,.m4a,.aac,.flac,.opus";
const categories = Object.entries(audioCategoryLabels).map(([id, name]) => ({ id, name }));

/** One record of whatever kind; each kind has fields of its own. */
export function CallFlowFormDialog({ kind, initial, lookups, busy, onListen, onClose, onSave }: Props) {
  const [form, setForm] = useState(initial);
  const [file, setFile] = useState<File | null>(null);
  const fileInput = useRef<HTMLInputElement>(null);
  const change = (patch: Partial<CallFlowForm>) => setForm((held) => ({ ...held, ...patch }));
  const Fields = fieldsOf[kind];
  const newAudio = kind === "audios" && !form.id;
  const complete = Boolean(form.name) && (!newAudio || file !== null);
  return (
    <DialogFrame
      maxWidth="md"
      title={`${form.id ? "Editar" : "Adicionar"} — ${callFlowTitles[kind]}`}
      busy={busy}
      onClose={onClose}
    >
      <DialogForm onSubmit={() => complete && onSave(form, file)}>
        <DialogContent dividers className={styles.form}>
          <TextArea
            label="Nome"
            value={form.name}
            slotProps={{ htmlInput: { maxLength: 100 } }}
            onChange={(name) => change({ name })}
          />
          {(kind === "ivrs" || kind === "audios") && (
            <TextArea
              multiline
              label="Descrição"
              value={form.description}
              slotProps={{ htmlInput: { maxLength: 1000 } }}
              onChange={(description) => change({ description })}
            />
          )}
          <Toggle label="Ativo" checked={form.active} onChange={(active) => change({ active })} />
          {kind === "audios" && (
            <OptionSelect
              label="Categoria"
              value={form.category}
              options={categories}
              onChange={(category) => change({ category: String(category) })}
            />
          )}
          {newAudio && (
            <div className={styles.file}>
              <Button variant="outlined" onClick={() => fileInput.current?.click()}>
                Selecionar arquivo
              </Button>
              <input
                ref={fileInput}
                hidden
                type="file"
                accept={formats}
                aria-label="Arquivo de áudio"
                onChange={({ target }) => setFile(target.files?.[0] ?? null)}
              />
              <span>{file?.name ?? "Até 20 MB e 30 minutos"}</span>
            </div>
          )}
          {Fields && <Fields form={form} change={change} lookups={lookups} busy={busy} onListen={onListen} />}
        </DialogContent>
        <DialogActions>
          <Button color="inherit" disabled={busy} onClick={onClose}>
            Cancelar
          </Button>
          <ButtonWithSpinner
            type="submit"
            variant="contained"
            loading={busy}
            loadingPosition="start"
            disabled={!complete}
          >
            {busy ? "Salvando…" : "Salvar rascunho"}
          </ButtonWithSpinner>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}
