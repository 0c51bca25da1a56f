/*
 * Edits one help content, or a new one when none is given. The form keeps its own values and
 * checks them against helpSchema; saving, deleting and clearing are left to the callbacks, and the
 * caller reports progress back through busy and removing. The chosen type decides which of the
 * video and link fields can be filled in.
 */
import { zodResolver } from "@hookform/resolvers/zod";
import Button from "@mui/material/Button";
import { useEffect } from "react";
import { useForm, useWatch } from "react-hook-form";
import { focusFirstField } from "../../core/kit/dialog/focusFirstField";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormNumber } from "../../core/kit/form/FormNumber";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import styles from "./HelpsManager.module.css";
import { type Help, type HelpType, helpTypeLabels } from "./help";
import { type HelpValues, helpSchema, helpValues } from "./helpValues";

/**
 * The options follow the keys of helpTypeLabels, so a type added there is offered here too.
 */
const types = (Object.keys(helpTypeLabels) as HelpType[]).map((value) => ({
  value,
  label: helpTypeLabels[value],
}));

interface Props {
  /** The content that is edited; none for a new one. */
  help?: Help;
  /**
   * Locks the fields and disables the clear and delete buttons.
   */
  busy: boolean;
  /**
   * Tells which button spins: delete while this is true, save when only busy is. It doesn't lock
   * the fields by itself, so busy should be true along with it.
   */
  removing: boolean;
  /**
   * Called only with values that passed the schema.
   */
  onSave: (values: HelpValues) => void;
  onDelete: () => void;
  /**
   * The form doesn't reset itself; emptying it is up to the caller.
   */
  onClear: () => void;
}

export function HelpForm({ help, busy, removing, onSave, onDelete, onClear }: Props) {
  // The default values are read when the form is first mounted. Passing another help later doesn't
  // replace what the fields hold, so the caller has to mount the form anew, for example with a
  // different key.
  const { control, handleSubmit } = useForm<HelpValues>({
    resolver: zodResolver(helpSchema),
    defaultValues: helpValues(help),
  });
  const form = useLockedFields<HTMLFormElement>(busy);
  // Reduced to a boolean so that the effect doesn't depend on the object: a fresh copy of the same
  // help won't pull the focus away from the field in use. A new content leaves the focus where it
  // was.
  const chosen = Boolean(help);
  useEffect(() => {
    if (chosen) focusFirstField(form.current);
  }, [chosen]);
  // Subscribes to the type alone, so choosing another one renders again and switches the fields:
  // video is open only for "video", link for whatever isn't "article".
  const type = useWatch({ control, name: "type" });
  // noValidate turns off the browser's own checks, so that the schema's messages are the ones
  // people see.
  return (
    <form
      ref={form}
      className={styles.form}
      onSubmit={(event) => void handleSubmit(onSave)(event)}
      noValidate
    >
      <FieldRow>
        <FormText control={control} name="title" label="Titulo" required />
        <FormText control={control} name="category" label="Categoria" />
      </FieldRow>
      <FieldRow>
        <FormSelect control={control} name="type" label="Tipo" options={types} />
        <FormNumber control={control} name="sortOrder" label="Ordem" />
        <FormNumber
          control={control}
          name="companyId"
          label="Empresa ID opcional"
          helperText="Vazio = global"
        />
      </FieldRow>
      <FormText control={control} name="description" label="Resumo" multiline minRows={2} />
      <FormText control={control} name="content" label="Conteudo do artigo" multiline minRows={2} />
      <FieldRow>
        <FormText control={control} name="video" label="Codigo ou URL do video" disabled={type !== "video"} />
        <FormText control={control} name="link" label="Link externo" disabled={type === "article"} />
      </FieldRow>
      <FieldRow>
        <FormText control={control} name="tags" label="Tags" helperText="Separe por virgula" />
        <FormSwitch control={control} name="isActive" label="Publicado" />
      </FieldRow>
      <div className={styles.buttons}>
        <Button variant="outlined" disabled={busy} onClick={onClear}>
          Limpar
        </Button>
        {help && (
          <ButtonWithSpinner
            variant="outlined"
            color="error"
            loading={removing}
            disabled={busy}
            onClick={onDelete}
          >
            Excluir
          </ButtonWithSpinner>
        )}
        <ButtonWithSpinner type="submit" variant="contained" loading={busy && !removing} disabled={removing}>
          Salvar
        </ButtonWithSpinner>
      </div>
    </form>
  );
}
