/*
 * Documents how to send text and media messages with a connection's token, and lets the reader try
 * both on the spot. Each section pairs its description with a TestForm, which collects the values
 * and leaves the actual sending to the function it is given. The address shown comes from the same
 * module as the two test senders. Form values live inside each TestForm, so the two forms don't
 * affect each other.
 */
import TextField from "@mui/material/TextField";
import { type FormEvent, type ReactNode, useState } from "react";
import { useSave } from "../../core/data/useSave";
import { t } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { toast } from "../../core/notify/toast";
import styles from "./MessagesApiPage.module.css";
import { sendAddress, sendTestMediaMessage, sendTestTextMessage } from "./messageTest";

/**
 * The \n sequences become real line breaks, which the pre element keeps.
 */
const example = `{\n  "number": "5511999990000",\n  "body": "Sua mensagem"\n}`;

interface TestFormProps {
  /**
   * Chooses the translated labels and whether the form asks for a text or a file.
   */
  kind: "textMessage" | "mediaMessage";
  /**
   * A rejected promise means that the sending failed. The file is present only when the form has a
   * file field.
   */
  send: (form: { token: string; number: string; body: string; file?: File }) => Promise<unknown>;
}

/** Sends one message as another system would. It is empty again after each try. */
function TestForm({ kind, send }: TestFormProps) {
  // The media form draws no field for the body, so there it stays empty. The file isn't kept here,
  // because a file input holds its own value.
  const [values, setValues] = useState({ token: "", number: "", body: "" });
  const { saving, run } = useSave();
  const area = useLockedFields<HTMLFormElement>(saving);
  // The order matters: the form and file are read first, then the message is sent, and the fields
  // are emptied last.
  const submit = async (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault();
    // Kept before the first await, because the event's currentTarget is null once its handling is
    // over, and the form is needed again for the reset.
    const form = event.currentTarget;
    // The text form has no field called medias, so this gives null there and the check below
    // leaves file out.
    const file = new FormData(form).get("medias");
    // The success message comes after the awaited send, so a failure skips it and is left to run.
    await run(async () => {
      await send({ ...values, ...(file instanceof File && { file }) });
      toast.success("Mensagem enviada com sucesso");
    });
    // Clears the fields whose values are held in state. It stands outside the callback, so it
    // isn't tied to success.
    setValues({ token: "", number: "", body: "" });
    // Needed for the file input, which the state above doesn't reach.
    form.reset();
  };
  // Draws one text field bound to the value of the same name. The label of body always comes from
  // the text message's entry; the others depend on kind, for example
  // "messagesAPI.mediaMessage.token".
  const field = (name: keyof typeof values) => (
    <TextField
      required
      size="small"
      autoComplete="off"
      label={t(name === "body" ? "messagesAPI.textMessage.body" : `messagesAPI.${kind}.${name}`)}
      value={values[name]}
      onChange={({ target }) => setValues({ ...values, [name]: target.value })}
    />
  );
  return (
    <form ref={area} className={styles.form} onSubmit={(event) => void submit(event)}>
      <strong>Teste de Envio</strong>
      {field("token")}
      {field("number")}
      {kind === "textMessage" ? (
        field("body")
      ) : (
        <input type="file" name="medias" required aria-label="Arquivo" />
      )}
      <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
        Enviar
      </ButtonWithSpinner>
    </form>
  );
}

/**
 * Places the description, passed as children, and the test form together under one heading.
 */
function Method({ title, children, test }: { title: string; children: ReactNode; test: ReactNode }) {
  return (
    <section>
      <h2>{title}</h2>
      <div className={styles.columns}>
        <div>{children}</div>
        {test}
      </div>
    </section>
  );
}

/**
 * Both kinds of message go to the same address by POST; only the content type differs, so it is
 * the one thing passed in.
 */
function Request({ type }: { type: string }) {
  return (
    <>
      <p>
        <strong>Endpoint: </strong>
        {sendAddress}
      </p>
      <p>
        <strong>Método: </strong>POST
      </p>
      <p>
        <strong>Headers: </strong>Authorization (Bearer token) e Content-Type ({type})
      </p>
    </>
  );
}

/** How other systems send messages through a connection's token, with a form to try it. */
export default function MessagesApiPage() {
  // Each send function below picks what its sender takes: the text one passes number and body, the
  // media one passes number and file. The media one calls its sender only when there is a file.
  return (
    <MainContainer>
      <MainHeader title="Documentação para envio de mensagens" />
      <div className={styles.page}>
        <h2>Métodos de Envio</h2>
        <ol>
          <li>Mensagens de Texto</li>
          <li>Mensagens de Media</li>
        </ol>
        <h2>Instruções</h2>
        <strong>Observações importantes</strong>
        <ul>
          <li>
            Antes de enviar mensagens, é necessário o cadastro do token vinculado à conexão que enviará as
            mensagens. <br />
            Para realizar o cadastro acesse o menu "Conexões", clique no botão editar da conexão e insira o
            token no devido campo.
          </li>
          <li>
            O número para envio não deve ter mascara ou caracteres especiais e deve ser composto por:
            <ul>
              <li>Código do país</li>
              <li>DDD</li>
              <li>Número</li>
            </ul>
          </li>
        </ul>
        <Method
          title="1. Mensagens de Texto"
          test={
            <TestForm
              kind="textMessage"
              send={({ token, number, body }) => sendTestTextMessage(token, number, body)}
            />
          }
        >
          <p>Seguem abaixo a lista de informações necessárias para envio das mensagens de texto:</p>
          <Request type="application/json" />
          <strong>Body: </strong>
          <pre>{example}</pre>
        </Method>
        <Method
          title="2. Mensagens de Media"
          test={
            <TestForm
              kind="mediaMessage"
              send={async ({ token, number, file }) => file && sendTestMediaMessage(token, number, file)}
            />
          }
        >
          <p>Seguem abaixo a lista de informações necessárias para envio das mensagens de media:</p>
          <Request type="multipart/form-data" />
          <strong>FormData: </strong>
          <ul>
            <li>
              <strong>number: </strong>5511999990000
            </li>
            <li>
              <strong>medias: </strong>arquivo
            </li>
          </ul>
        </Method>
      </div>
    </MainContainer>
  );
}
