/*
 * Carries out a pressed key. Contracts, the HubSoft link and the call are handled on the spot, a
 * restart first asks for confirmation, and the rest goes through work.run, which starts nothing
 * while another job runs for the same scope. An answer may come when the agent is elsewhere, so
 * refusals and unlock results go into the panel's state only while it is shown, and otherwise into
 * messages outside it. Requests, and unlock steps after the first, are followed by a new reading
 * of the customer's data.
 */
import { useState } from "react";
import { postText } from "../../conversation/messages/messageService";
import { untilTypingRests } from "../../core/browser/cursor";
import { useIsShown } from "../../core/data/useIsShown";
import { dialWithSoftphone, softphoneScope } from "../../core/dial/softphoneDialBridge";
import { openExternal } from "../../core/http/addresses";
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import type { CustomerFacts } from "./customerFacts";
import { tellDone } from "./customerNews";
import {
  askTrustUnlock,
  runAction,
  type TicketActionName,
  type TrustUnlockAnswer,
  unconfirmedText,
} from "./ispContext";
import type { ActionKey } from "./quickAction";
import { unlockResult } from "./trustUnlock";
import type { useScopedWork } from "./useScopedWork";

const notDone = "Ação não concluída. Consulte os dados atualizados antes de tentar novamente.";
const noInvoice = "Ação não concluída. Nenhuma fatura disponível foi confirmada.";

const notices = {
  "aviso-bloqueio":
    "Identificamos que seu acesso pode estar com bloqueio ou pendência financeira. Posso te enviar a segunda via, o PIX ou encaminhar para o setor financeiro, se preferir.",
  "aviso-liberacao":
    "Sua liberação foi solicitada. Aguarde alguns minutos e teste a conexão novamente. Se continuar sem acesso, me avise por aqui para seguirmos com o suporte.",
};

/** What each key asks of the provider's system. A payment may need the holder's document: then nothing is sent. */
const requests: Partial<Record<ActionKey, { name: TicketActionName; sent: object; refused?: string }>> = {
  pix: { name: "pix", sent: { silentDocumentPrompt: true } },
  boleto: { name: "invoice", sent: { silentDocumentPrompt: true } },
  fatura: {
    name: "invoice",
    sent: { silentDocumentPrompt: true, includePaymentFlow: true },
    refused: noInvoice,
  },
  "segunda-via": {
    name: "invoice",
    sent: { silentDocumentPrompt: true, includePaymentFlow: true },
    refused: noInvoice,
  },
  nota: { name: "fiscalNote", sent: { silentDocumentPrompt: true } },
  refresh: { name: "diagnose", sent: {} },
  restart: { name: "restart", sent: { confirmed: true } },
  ticket: { name: "supportTicket", sent: {} },
};

interface Options {
  ticketId: number;
  scope: string;
  facts: CustomerFacts;
  work: ReturnType<typeof useScopedWork>;
  /**
   * Stops requests and unlock steps; notices and the actions handled on the spot don't look at it.
   */
  blocked: boolean;
  load: (background?: boolean) => Promise<void>;
  onIdentify: () => void;
  onContracts: () => void;
}

/** Runs what the agent presses, one thing at a time, and says truly how it ended. */
export function usePanelActions({ ticketId, scope, facts, work, blocked, load, ...props }: Options) {
  const { onIdentify, onContracts } = props;
  const { user } = useSession();
  const [error, setError] = useState("");
  const [restarting, setRestarting] = useState(false);
  const [unlock, setUnlock] = useState<TrustUnlockAnswer | null>(null);
  // The agent may have gone on to another conversation when the answer comes.
  const isShown = useIsShown();

  const request = (key: ActionKey) => {
    const asked = requests[key];
    // A key without an entry in requests ends here silently, as does any request while blocked.
    if (!asked || blocked) return;
    setError("");
    const send = async () => {
      const { sent, ok, protocol } = await runAction(ticketId, asked.name, asked.sent);
      // Only an explicit false is a refusal; an answer without these flags counts as done. With
      // just a protocol of 123 the message is "Ação concluída. Protocolo 123".
      if (sent === false || ok === false) {
        const text = asked.refused ?? notDone;
        if (isShown()) setError(text);
        else toastError(text, true, { about: facts.shownName });
      } else {
        tellDone(scope, protocol ? `Ação concluída. Protocolo ${protocol}` : "Ação executada com sucesso.");
      }
      // Follows a refusal too. As it is awaited inside the job, the conversation stays busy until
      // the reading has ended.
      await load();
    };
    void work.run(key, send, {
      failureText: unconfirmedText,
      // An empty text means the failure isn't an unconfirmed customer, and false leaves it
      // unhandled here. Otherwise the agent is told why and led to the identification.
      onFailure: (failure) => {
        const text = unconfirmedText(failure);
        if (!text) return false;
        toast.info(text);
        // Not awaited, so that the handler can return at once while the identification waits for
        // the typing to rest.
        void untilTypingRests().then(onIdentify);
        return true;
      },
    });
  };

  const askUnlock = (step: "prepare" | "confirm" | "cancel") => {
    if (blocked) return;
    void work.run("unlock", async () => {
      // The attemptId comes from the answer kept in unlock, so confirm and cancel refer to the
      // attempt that prepare began. Before the first answer it is undefined.
      const answer = await askTrustUnlock(ticketId, step, unlock?.attemptId);
      if (step === "prepare") await untilTypingRests();
      // Away from the panel no dialog state is set. UNLOCKED is reported after any step, another
      // status only after a confirm: NOT_ELIGIBLE then gives a toast with the customer's name
      // before the result.
      if (!isShown()) {
        const result = unlockResult(answer.status);
        if (answer.status === "UNLOCKED") tellDone(scope, result);
        else if (step === "confirm") toast.info(`${facts.shownName}: ${result}`);
        return;
      }
      setUnlock(answer);
      // Preparing only asks, so just the later steps read the data again, without holding up the
      // job.
      if (step !== "prepare") void load(true);
    });
  };

  const sendNotice = (key: keyof typeof notices) =>
    void work.run(key, async () => {
      await postText(ticketId, notices[key], null);
      tellDone(scope, "Aviso enviado no atendimento.");
    });

  // The order matters for the last two branches: whatever isn't named above and isn't the call
  // becomes a request, and the call shows an error if the softphone doesn't take it.
  const run = (key: ActionKey) => {
    if (key === "contratos") onContracts();
    else if (key === "hubsoft") openExternal(facts.erpLink);
    else if (key === "restart") setRestarting(true);
    else if (key === "unlock") askUnlock("prepare");
    else if (key === "aviso-bloqueio" || key === "aviso-liberacao") sendNotice(key);
    else if (key !== "call") request(key);
    else if (!dialWithSoftphone(softphoneScope(user), facts.phone))
      setError("Ramal indisponível. Confira a telefonia.");
  };

  return {
    error,
    run,
    restarting,
    // The restart is sent only from here, after a yes. request tests blocked once more, so a
    // dialog opened earlier can't get past a block that came since.
    endRestart: (confirmed: boolean) => {
      setRestarting(false);
      if (confirmed) request("restart");
    },
    unlock,
    askUnlock,
    // Only drops the answer from the state; unlike askUnlock("cancel") it sends nothing.
    endUnlock: () => setUnlock(null),
  };
}
