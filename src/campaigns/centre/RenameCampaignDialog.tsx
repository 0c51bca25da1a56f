/*
 * Asks for a new name for one campaign and stores it. The submit button and the submit handler use
 * the same isNamed test, so a name that can't be stored doesn't get as far as renameCampaign. On
 * success the dialog closes first and then tells the parent.
 */
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { toast } from "../../core/notify/toast";
import type { CampaignCenterRow } from "../campaign";
import { renameCampaign } from "../campaignService";
import { isNamed } from "./simpleCampaign";

interface Props {
  campaign: Pick<CampaignCenterRow, "id" | "name">;
  onClose: () => void;
  onRenamed: () => void;
}

export function RenameCampaignDialog({ campaign, onClose, onRenamed }: Props) {
  // The prop is read only when the dialog mounts; a campaign passed later doesn't replace what is
  // in the field.
  const [name, setName] = useState(campaign.name);
  const { saving, run } = useSave();
  const rename = async () => {
    if (!isNamed({ name })) return;
    // A failed save ends here, with the dialog still open and the typed name kept for another try.
    if (!(await run(() => renameCampaign(campaign.id, name)))) return;
    toast.success("Nome atualizado.");
    onClose();
    onRenamed();
  };
  return (
    <DialogFrame small onClose={onClose} title="Renomear campanha" busy={saving}>
      <DialogForm onSubmit={() => void rename()}>
        <DialogContent>
          <TextField
            autoFocus
            fullWidth
            size="small"
            label="Nome"
            value={name}
            onChange={({ target }) => setName(target.value)}
          />
        </DialogContent>
        <FormActions onClose={onClose} submitText="Salvar" canSubmit={isNamed({ name })} />
      </DialogForm>
    </DialogFrame>
  );
}
