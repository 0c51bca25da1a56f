/*
 * Asks before the customer is called through the PBX, then places the call by callCustomer.
 * useTicketWork runs the request and supplies the saving flag that keeps the frame busy. The
 * dialog closes only after success.
 */
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import Typography from "@mui/material/Typography";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { toast } from "../../core/notify/toast";
import type { Ticket } from "../tickets/ticket";
import { callCustomer } from "./ticketCommandService";
import { useTicketWork } from "./useTicketWork";

interface Props {
  ticket: Ticket;
  onClose: () => void;
}

export function PbxCallDialog({ ticket, onClose }: Props) {
  const { saving, run } = useTicketWork(ticket.contact?.name);
  const call = async () => {
    // The server's message is carried out in this variable, because the result of run serves only
    // as a sign of success.
    let text: string | undefined;
    const called = await run(async () => {
      text = (await callCustomer(ticket.id)).message;
    });
    // When the call didn't go through, the dialog stays open and can be submitted again.
    if (!called) return;
    // An empty message, like a missing one, gives way to the standard text.
    toast.success(text || "Chamada enviada para o PABX. Atenda seu ramal para completar a ligação.");
    onClose();
  };
  return (
    <DialogFrame onClose={onClose} title="Ligar pelo PABX" busy={saving} small>
      <DialogContent>
        <DialogContentText>
          O PABX configurado nesta empresa vai usar o ramal principal vinculado ao seu usuário. Ao atender,
          ele liga para o cliente deste atendimento.
        </DialogContentText>
        <Typography variant="caption" color="textSecondary" component="p" sx={{ mt: 1.5 }}>
          Se o sistema informar que não há ramal vinculado, configure em Telefonia &gt; Ramais.
        </Typography>
      </DialogContent>
      <FormActions onClose={onClose} submitText="Ligar" onSubmit={call} />
    </DialogFrame>
  );
}
