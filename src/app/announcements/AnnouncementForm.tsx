/*
 * Edits one announcement, or writes a new one when no record is given, with one optional picture.
 * The fields live in react-hook-form, while the picture is kept beside it in two states: a file
 * picked but not yet sent, and the one that the back end holds. Submitting checks the values
 * against the schema, passes them with the record and file to saveAnnouncement, then calls reload
 * and onClose. Removing a stored picture takes effect at once, so cancelling does not bring it
 * back. A preview copies the current values and hands them to the popup.
 */
import { zodResolver } from "@hookform/resolvers/zod";
import AttachFile from "@mui/icons-material/AttachFile";
import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { useEffect, useRef, useState } from "react";
import { Controller, useForm, useWatch } from "react-hook-form";
import type { useSave } from "../../core/data/useSave";
import { t } from "../../core/i18n/t";
import { ConfirmationModal } from "../../core/kit/dialog/ConfirmationModal";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { AnnouncementPopup } from "./AnnouncementPopup";
import { AnnouncementSwitch } from "./AnnouncementSwitch";
import { type Announcement, priorityLabel, statusLabel } from "./announcement";
import { removePicture } from "./announcementService";
import styles from "./announcements.module.css";
import { type AnnouncementValues, announcementDefaults, announcementSchema } from "./announcementValues";
import { saveAnnouncement } from "./saveAnnouncement";

interface Props {
  /** The announcement that is edited; none for a new one. */
  record?: Announcement;
  /**
   * Handed in by the parent. Its saving flag disables the buttons here, and run carries both a
   * save and the removal of a stored picture.
   */
  save: ReturnType<typeof useSave>;
  onClose: () => void;
  /**
   * Called after a save and also after a stored picture is removed, since a removal changes the
   * back end while the form stays open.
   */
  reload?: () => void;
}

/**
 * A copy taken for the popup. It has no id, and typing after it is taken does not alter it.
 */
interface Preview {
  title: string;
  text: string;
  priority: number;
  /**
   * Either a blob: address made from the picked file or the stored path; null when there is no
   * picture.
   */
  mediaPath: string | null;
}

/**
 * The text fields are controlled inputs, so a null title or text becomes an empty string. The ??
 * operator replaces null and undefined alone: a showForSuperAdmin of false stays false, and a
 * missing one becomes true.
 */
function startingValues(record: Announcement | undefined): AnnouncementValues {
  if (!record) return announcementDefaults;
  return {
    title: record.title ?? "",
    text: record.text ?? "",
    priority: record.priority,
    status: record.status,
    showForSuperAdmin: record.showForSuperAdmin ?? true,
    sendToAllCompanies: record.sendToAllCompanies ?? false,
  };
}

export function AnnouncementForm({ record, save: { saving, run }, onClose, reload }: Props) {
  // Default values are taken on the first render, as are the picture states below, so showing a
  // different record needs a fresh mount. With onTouched a field is first checked when it loses
  // focus, and from then on at each change.
  const { control, handleSubmit, getValues } = useForm<AnnouncementValues>({
    resolver: zodResolver(announcementSchema),
    mode: "onTouched",
    defaultValues: startingValues(record),
  });
  // Subscribes to these two so that the preview button follows the typing; getValues would read
  // them without causing a render.
  const [title, text] = useWatch({ control, name: ["title", "text"] });
  const [file, setFile] = useState<File | null>(null);
  // Kept apart from record because a removal must show here even while the parent still passes the
  // old record.
  const [stored, setStored] = useState({
    mediaPath: record?.mediaPath ?? null,
    mediaName: record?.mediaName ?? null,
  });
  const [removing, setRemoving] = useState(false);
  const [preview, setPreview] = useState<Preview | null>(null);
  const picker = useRef<HTMLInputElement>(null);

  // The picture that a preview shows is held in memory until its address is given back.
  const previewed = preview?.mediaPath;
  // The cleanup runs when the address changes and on unmount, so closing the preview or leaving
  // the form frees it. A stored path is no object URL, and the prefix test skips it.
  useEffect(() => () => void (previewed?.startsWith("blob:") && URL.revokeObjectURL(previewed)), [previewed]);

  const submit = async (values: AnnouncementValues) => {
    const done = await run(async () => {
      // Lays the current picture over the record. If the record came with "a.png" and that was
      // removed in this form, the copy carries null instead of the deleted path. Without a record
      // this stays undefined.
      const edited = record && { ...record, ...stored };
      const { companies, pictureFailed } = await saveAnnouncement(values, edited, file);
      // Compared with undefined because 0 is a count too: 1 gives "1 empresa", while 0 and 3 give
      // "0 empresas" and "3 empresas".
      if (companies !== undefined && values.sendToAllCompanies) {
        toast.success(
          `Anúncio enviado com sucesso para ${companies} ${companies === 1 ? "empresa" : "empresas"}!`,
          { position: "top-center", autoClose: 6000, theme: "colored" },
        );
      } else if (!pictureFailed) toast.success(t("announcements.toasts.success"));
      // Stands outside the else, so a send to all companies whose picture failed shows both
      // toasts, while a plain save whose picture failed shows this one alone.
      if (pictureFailed) toast.warning("O informativo foi salvo, mas a imagem não pôde ser enviada.");
    });
    // A falsy result keeps the form open with everything typed, so that the user can try again.
    if (!done) return;
    reload?.();
    onClose();
  };

  // The attach button is hidden while there is a picture, so what is removed here is either a
  // picked file or the stored one.
  const dropPicture = async () => {
    setFile(null);
    // Browsers fire no change event when the same file is chosen twice in a row, so the input is
    // emptied to let it be picked again.
    if (picker.current) picker.current.value = "";
    // A file that was picked but never sent needs no request.
    if (!record || !stored.mediaPath) return;
    await run(async () => {
      await removePicture(record.id);
      // Comes after the await, so a rejected removal leaves the stored picture on show.
      setStored({ mediaPath: null, mediaName: null });
      toast.success(t("announcements.toasts.deleted"));
      reload?.();
    });
  };

  const showPreview = () => {
    // Reads the fields without validating them. A priority of 0 or none is drawn as 3.
    const values = getValues();
    setPreview({
      title: values.title,
      text: values.text,
      priority: values.priority || 3,
      mediaPath: file ? URL.createObjectURL(file) : stored.mediaPath,
    });
  };

  // Chooses between the attach button and the row with the file's name, so replacing a picture
  // means removing the current one first.
  const hasPicture = Boolean(file || stored.mediaPath);
  return (
    <>
      <DialogContent dividers>
        <form id="announcement-form" className={styles.form} onSubmit={handleSubmit(submit)} noValidate>
          <Controller
            control={control}
            name="title"
            render={({ field: { ref, ...field }, fieldState: { error } }) => (
              <TextField
                {...field}
                inputRef={ref}
                autoFocus
                label={t("announcements.dialog.form.title")}
                error={Boolean(error)}
                helperText={error?.message}
              />
            )}
          />
          <Controller
            control={control}
            name="text"
            render={({ field: { ref, ...field }, fieldState: { error } }) => (
              <TextField
                {...field}
                inputRef={ref}
                multiline
                rows={7}
                label={t("announcements.dialog.form.text")}
                error={Boolean(error)}
                helperText={error?.message}
              />
            )}
          />
          <div className={styles.pair}>
            <Controller
              control={control}
              name="status"
              render={({ field: { value, onChange } }) => (
                <TextField
                  select
                  label={t("announcements.dialog.form.status")}
                  value={String(value)}
                  onChange={(event) => onChange(event.target.value === "true")}
                >
                  <MenuItem value="true">{statusLabel(true)}</MenuItem>
                  <MenuItem value="false">{statusLabel(false)}</MenuItem>
                </TextField>
              )}
            />
            <Controller
              control={control}
              name="priority"
              render={({ field: { value, onChange } }) => (
                <TextField
                  select
                  label={t("announcements.dialog.form.priority")}
                  value={value}
                  onChange={(event) => onChange(Number(event.target.value))}
                >
                  {[1, 2, 3].map((priority) => (
                    <MenuItem key={priority} value={priority}>
                      {priorityLabel(priority)}
                    </MenuItem>
                  ))}
                </TextField>
              )}
            />
          </div>
          <AnnouncementSwitch
            control={control}
            name="sendToAllCompanies"
            label="Enviar para todas as empresas"
            caption="Quando ativado, o anúncio será enviado para todas as empresas cadastradas"
          />
          <AnnouncementSwitch
            control={control}
            name="showForSuperAdmin"
            label="Mostrar para superadmin"
            caption="Quando desativado, o anúncio não será exibido para superadmins"
          />
          <input
            ref={picker}
            type="file"
            accept=".png,.jpg,.jpeg"
            aria-label={t("announcements.dialog.buttons.attach")}
            hidden
            onChange={(event) => setFile(event.target.files?.[0] ?? null)}
          />
          {hasPicture && (
            <div className={styles.file}>
              <AttachFile fontSize="small" />
              <span>{file?.name ?? stored.mediaName}</span>
              <IconButton
                size="small"
                aria-label="Remover imagem"
                disabled={saving}
                onClick={() => setRemoving(true)}
              >
                <DeleteOutline />
              </IconButton>
            </div>
          )}
        </form>
      </DialogContent>
      <DialogActions disableSpacing sx={{ flexWrap: "wrap", gap: 1 }}>
        <Button disabled={saving || !title.trim() || !text.trim()} onClick={showPreview}>
          Visualizar
        </Button>
        {!hasPicture && (
          <Button disabled={saving} onClick={() => picker.current?.click()}>
            {t("announcements.dialog.buttons.attach")}
          </Button>
        )}
        <Button variant="outlined" disabled={saving} onClick={onClose}>
          {t("announcements.dialog.buttons.cancel")}
        </Button>
        <ButtonWithSpinner type="submit" form="announcement-form" variant="contained" loading={saving}>
          {t(record ? "announcements.dialog.buttons.edit" : "announcements.dialog.buttons.add")}
        </ButtonWithSpinner>
      </DialogActions>
      <ConfirmationModal
        title={t("announcements.confirmationModal.deleteTitle")}
        open={removing}
        onClose={setRemoving}
        onConfirm={() => void dropPicture()}
      >
        {t("announcements.confirmationModal.deleteMessage")}
      </ConfirmationModal>
      <AnnouncementPopup announcement={preview} open={Boolean(preview)} onClose={() => setPreview(null)} />
    </>
  );
}
