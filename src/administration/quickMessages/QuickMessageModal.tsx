/*
 * Edits one quick message in a RecordDialog, which gets its loading, schema, start values and
 * saving as props and hands the form to the fields inside. Most fields are bound through the
 * form's control. Variables take another way: a click writes into the textarea itself at the
 * caret, and the resulting text is then given to the form.
 */
import { useRef } from "react";
import { textsOf } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FileButton } from "../../core/kit/form/FileButton";
import { FormFile } from "../../core/kit/form/FormFile";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import { useSession } from "../../core/session/AuthContext";
import { MessageVariablesPicker } from "./MessageVariablesPicker";
import { type QuickMessage, quickMessageCategories } from "./quickMessage";
import { quickMessageSchema, quickMessageValues, saveQuickMessage } from "./quickMessageForm";
import { useQuickMessages } from "./useQuickMessages";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new reply. */
  quickemessageId?: number;
  /** For the list that shows it. */
  onSaved?: SavedHandler<QuickMessage>;
}

/**
 * Looks texts up under "quickMessages", the same group that the file field names in its texts
 * prop.
 */
const text = textsOf("quickMessages");

/** Writes a ready message, or corrects one. */
export function QuickMessageModal({ open, onClose, onSaved, quickemessageId }: Props) {
  // The profile decides whether the select for geral is drawn, which happens for "admin" alone.
  // Schema and start values are the same for everyone.
  const { user } = useSession();
  const service = useQuickMessages();
  // Points at the div around the message field, since insert needs the real textarea and looks for
  // it inside.
  const message = useRef<HTMLDivElement>(null);

  /** Puts a variable where the caret stands, or over what is selected. */
  const insert = (variable: string): string | undefined => {
    // An auto-sizing MUI textarea has an aria-hidden twin for measuring its height; the selector
    // passes over it, as text written there would not be seen.
    const field = message.current?.querySelector<HTMLTextAreaElement>("textarea:not([aria-hidden])");
    // Undefined says that nothing was written. The caller compares with undefined and not for
    // truth, because an empty text is a valid value.
    if (!field) return undefined;
    field.focus();
    // Equal start and end insert, a selection is replaced, and "end" leaves the caret behind the
    // new text. With the caret at 3 in "Oi !", "{{name}} " gives "Oi {{name}} !" and the caret
    // stands at 12, ready for the next variable.
    field.setRangeText(variable, field.selectionStart, field.selectionEnd, "end");
    // setRangeText fires no input event, so the form doesn't notice the change by itself; the
    // caller passes this value on.
    return field.value;
  };

  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={text(`dialog.${quickemessageId ? "edit" : "add"}`)}
      maxWidth="xs"
      recordId={quickemessageId}
      load={service.find}
      schema={quickMessageSchema}
      values={quickMessageValues}
      save={(...reply) => saveQuickMessage(service, ...reply)}
      savedText={text("toasts.success")}
      submitText={text(`buttons.${quickemessageId ? "edit" : "add"}`)}
      actions={({ control, saving }) => (
        <FileButton control={control} name="file" disabled={saving}>
          {text("buttons.attach")}
        </FileButton>
      )}
    >
      {(form) => (
        <>
          <FormSelect
            control={form.control}
            name="category"
            label="Categoria"
            options={quickMessageCategories.map((value) => ({ value, label: value }))}
          />
          <FormText control={form.control} name="shortcode" label={text("dialog.shortcode")} autoFocus />
          {user.profile === "admin" && (
            <FormSelect
              control={form.control}
              name="geral"
              label={text("dialog.geral")}
              options={[
                { value: true, label: text("dialog.active") },
                { value: false, label: text("dialog.inactive") },
              ]}
            />
          )}
          <div ref={message}>
            <FormText
              control={form.control}
              name="message"
              label={text("dialog.message")}
              multiline
              rows={7}
            />
          </div>
          <MessageVariablesPicker
            disabled={form.saving}
            onClick={(variable) => {
              const written = insert(variable);
              // Without this the form would keep the text from before the click and save that.
              // shouldDirty makes the insertion count as a change, like typing.
              if (written !== undefined) form.setValue("message", written, { shouldDirty: true });
            }}
          />
          <FormSwitch control={form.control} name="editBeforeSend" label={text("dialog.editBeforeSend")} />
          <FormFile
            form={form}
            name="file"
            texts="quickMessages"
            removeText="Remover anexo"
            removeStored={service.removeFile}
          />
        </>
      )}
    </RecordDialog>
  );
}
