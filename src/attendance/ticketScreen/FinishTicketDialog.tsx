/*
 * Asks for confirmation before a conversation is ended and offers a CRM stage to go with it. The
 * stages and a possible suggestion come from useCloseStages, and the chosen id is the only state
 * held here. Submitting passes that id to the desk's finish, while the desk's busy flag goes to
 * the frame and its closeDialog ends the dialog. Stages that can't be read leave the select
 * disabled and bring up a notice; the submit button itself depends on `awaited` alone.
 */
import SuggestionIcon from "@mui/icons-material/AutoAwesomeOutlined";
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import ListSubheader from "@mui/material/ListSubheader";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { chosenStageText, outsideCrm, stageText } from "./crmStages";
import styles from "./FinishTicketDialog.module.css";
import { useCloseStages } from "./useCloseStages";
import type { TicketDesk } from "./useTicketCommands";

interface Props {
  ticketId: number;
  /**
   * Only these three parts of the desk are used, so the dialog shares its busy state and its
   * closing with the screen that holds the desk.
   */
  desk: Pick<TicketDesk, "busy" | "finish" | "closeDialog">;
}

/** Ends a conversation. A sale that began in it can go into a pipeline at the same time. */
export function FinishTicketDialog({ ticketId, desk }: Props) {
  const { busy, finish, closeDialog } = desk;
  // Kept as text, because the menu items carry String(stage.id) and the select compares values
  // strictly. Whatever sets it has to convert the id in the same way, as the suggestion button
  // does.
  const [stageId, setStageId] = useState("");
  const { stages, awaited } = useCloseStages(ticketId);
  const { data, loading } = stages;
  // An empty list lets the menu and chosenStageText work before the stages are there or after they
  // failed.
  const pipelines = data?.pipelines ?? [];
  // The suggestion is offered only while it isn't the choice already. With a suggested stage 7, a
  // stageId of "7" makes this null and the button goes; choosing stage 9 brings it back.
  const suggestion = String(data?.suggestion?.stageId ?? "") === stageId ? null : data?.suggestion;

  // The pipelines are flattened into one array of headings and items, since a Material UI select
  // doesn't take fragments as children. The label stays shrunk because renderValue shows a text
  // even when no stage is chosen, and the two would overlap. While loading, the helper text
  // speaks; LoadNotice takes over only afterwards, so that the two never appear together.
  return (
    <DialogFrame onClose={closeDialog} title="Finalizar atendimento" busy={busy} small maxWidth="sm">
      <DialogForm onSubmit={() => void finish(stageId)}>
        <DialogContent>
          <DialogContentText>
            Se esta conversa virou uma oportunidade (venda, upgrade, proposta), escolha a etapa do CRM: o
            negócio é criado — ou movido, se já existir — e aparece em CRM.
          </DialogContentText>
          <TextField
            select
            fullWidth
            size="small"
            label="Etapa do CRM"
            value={stageId}
            disabled={!data}
            helperText={loading && "Carregando etapas…"}
            onChange={({ target }) => setStageId(target.value)}
            slotProps={{
              select: { displayEmpty: true, renderValue: (id) => chosenStageText(pipelines, String(id)) },
              inputLabel: { shrink: true },
            }}
            sx={{ mt: 2 }}
          >
            <MenuItem value="">{outsideCrm}</MenuItem>
            {pipelines.flatMap(({ id, name, stages }) => [
              <ListSubheader key={`pipeline ${id}`}>{name}</ListSubheader>,
              ...(stages ?? []).map((stage) => (
                <MenuItem key={stage.id} value={String(stage.id)}>
                  {stageText(stage)}
                </MenuItem>
              )),
            ])}
          </TextField>
          {!loading && (
            <LoadNotice
              of={stages}
              unread="As etapas do CRM não puderam ser lidas. O atendimento pode ser finalizado sem elas."
            />
          )}
          {suggestion && (
            <div className={styles.suggestion}>
              <Button
                size="small"
                variant="outlined"
                startIcon={<SuggestionIcon />}
                onClick={() => setStageId(String(suggestion.stageId))}
              >
                Sugestão: {suggestion.label}
              </Button>
              <Typography variant="caption" color="textSecondary">
                {suggestion.reason}
              </Typography>
            </div>
          )}
        </DialogContent>
        <FormActions color="secondary" onClose={closeDialog} submitText="Finalizar" canSubmit={!awaited} />
      </DialogForm>
    </DialogFrame>
  );
}
