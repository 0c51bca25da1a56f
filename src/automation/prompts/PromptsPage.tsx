/*
 * Lists the prompts and lets them be added, edited and deleted. One PromptModal serves both adding
 * and editing, steered by the dialog state. The list is kept current in three ways: realtime
 * events through useListEvents, the saved record through showSaved, and drop after a deletion.
 * Above it stands a fixed notice about the OpenAI account with links to its pages.
 */
import Button from "@mui/material/Button";
import { useListEvents } from "../../core/data/useListEvents";
import { useOpened } from "../../core/data/useOpened";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { i18n } from "../../core/i18n/i18n";
import { textsOf } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { useAsk } from "../../core/kit/page/useAsk";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { RowActions } from "../../core/kit/table/RowActions";
import { toast } from "../../core/notify/toast";
import { openAiAccount } from "../providers/providerAddresses";
import { PromptModal } from "./PromptModal";
import styles from "./PromptsPage.module.css";
import { listPrompts, type Prompt, removePrompt } from "./prompt";

const text = textsOf("prompts");

/**
 * Pairs of name and address. The name is also the React key in the notice, so it must be unique.
 */
const links = [
  ["Uso:", openAiAccount.usage],
  ["Fatura:", openAiAccount.billing],
  ["API:", openAiAccount.keys],
] as const;

/**
 * The addresses open in a new tab, so the page and its list stay open behind them.
 */
function AccountNotice() {
  return (
    <aside className={styles.notice}>
      <h2>Aviso Importante:</h2>
      <p>
        Quando o serviço da OpenAI é interrompido, não se trata de uma falha do sistema. O crédito gratuito
        das contas novas da OpenAI vale por tempo limitado, cerca de três meses. Depois que ele acaba, é
        preciso recarregar a conta da OpenAI para continuar a usá-la aqui.
      </p>
      <strong>Links Úteis:</strong>
      <ul>
        {links.map(([name, address]) => (
          <li key={name}>
            {name}{" "}
            <a href={address} target="_blank" rel="noopener noreferrer">
              {address}
            </a>
          </li>
        ))}
      </ul>
    </aside>
  );
}

/** The company's AI assistants, each with the queue that it serves. */
export default function PromptsPage() {
  // Has three states: nothing set means closed, {} means open for a new prompt, and { id: 7 }
  // means open for prompt 7. An empty object is truthy, so Boolean(dialog) below opens the dialog
  // for it as well.
  const [dialog, setDialog, close] = useOpened<{ id?: number }>();
  const ask = useAsk();
  const { run } = useSave();
  // The page number is ignored because listPrompts fetches the whole list in one request and
  // reports hasMore as false.
  const list = usePagedList<Prompt>("", (_page, signal) => listPrompts(signal));
  // The names given here must match the prompt event declared in prompt.ts, which carries the
  // record under "prompt" and its id under "promptId".
  useListEvents(list, "prompt", { record: "prompt", id: "promptId" });

  // Asks first, then deletes inside run. The record id is passed along with the action, so the
  // saving state can be tied to this one prompt.
  const remove = async ({ id, name }: Prompt) => {
    const title = `${text("confirmationModal.deleteTitle")} ${name}?`;
    // Anything but a yes ends here, before a request is sent.
    if (!(await ask(title, text("confirmationModal.deleteMessage")))) return;
    await run(
      async () => {
        // The row is dropped only after the back end has answered. If the request fails, the error
        // leaves this function at once, so the row stays and no message is shown from here.
        const message = await removePrompt(id);
        list.drop(id);
        // The answer may carry no message; one that comes is used as a translation key.
        if (message) toast.info(i18n.t(message));
      },
      { record: id },
    );
  };

  return (
    <MainContainer>
      <AccountNotice />
      <MainHeader
        title={text("title")}
        right={
          <Button variant="contained" onClick={() => setDialog({})}>
            {text("buttons.add")}
          </Button>
        }
      />
      <AdminTable
        list={list}
        label={text("title")}
        empty={{
          titulo: "Nenhum prompt cadastrado",
          descricao: "Diga à IA como atender os clientes de um setor.",
        }}
        columns={[
          { key: "name", label: text("table.name"), align: "left", cell: ({ name }) => name },
          { key: "queue", label: text("table.queue"), cell: ({ queue }) => queue?.name },
          {
            key: "maxTokens",
            label: text("table.max_tokens"),
            wideOnly: true,
            cell: ({ maxTokens }) => maxTokens,
          },
          {
            key: "actions",
            label: text("table.actions"),
            tight: true,
            // Editing passes on only the id, and the dialog reads the record anew; deleting needs
            // the whole row, because the question names the prompt.
            cell: (prompt) => (
              <RowActions
                name={prompt.name}
                onEdit={() => setDialog({ id: prompt.id })}
                onDelete={() => void remove(prompt)}
              />
            ),
          },
        ]}
      />
      <PromptModal onSaved={list.showSaved} open={Boolean(dialog)} promptId={dialog?.id} onClose={close} />
    </MainContainer>
  );
}
