/*
 * Shows the greeting and the fields that the configuration asks for, then starts the session. What
 * is typed goes straight into the shared store, from which the start call takes it, so nothing is
 * passed along on submit. While the session starts, the fields are read-only and the button is
 * disabled.
 */
import type { FormEvent } from "react";
import { useStore } from "zustand";
import styles from "./PublicWebchatPage.module.css";
import type { VisitorRare } from "./visitorRare";
import type { WebchatPublicConfig } from "./visitorService";

interface Props {
  rare: VisitorRare;
  config: WebchatPublicConfig;
}

/** Greets, and asks for what the company wants to know first. */
export function StartForm({ rare, config }: Props) {
  const { visitor, error, starting } = useStore(rare.store);
  // Each key is also the name of the answer in the store's visitor object. With only requireEmail
  // set, the form shows one field, and the other answers keep the values they had.
  const fields = [
    { key: "name", label: "Seu nome", asked: config.requireName, type: "text", complete: "name" },
    { key: "phone", label: "Telefone", asked: config.requirePhone, type: "tel", complete: "tel" },
    { key: "email", label: "E-mail", asked: config.requireEmail, type: "email", complete: "email" },
  ] as const;
  const start = (event: FormEvent) => {
    // Without this the browser would submit the form itself and load the page anew, losing what
    // the store holds.
    event.preventDefault();
    void rare.startWebchatSession();
  };
  return (
    // The back end judges the answers, in words that the page shows.
    <form className={styles.panel} noValidate onSubmit={start}>
      <p className={styles.greeting}>{config.initialMessage || "Olá 👋 Como podemos ajudar?"}</p>
      {fields
        .filter(({ asked }) => asked)
        .map(({ key, label, type, complete }) => (
          <input
            key={key}
            className={styles.field}
            type={type}
            aria-label={label}
            placeholder={label}
            autoComplete={complete}
            readOnly={starting}
            value={visitor[key]}
            onChange={({ target }) => rare.store.setState({ visitor: { ...visitor, [key]: target.value } })}
          />
        ))}
      {error && (
        <p className={styles.error} role="alert">
          {error}
        </p>
      )}
      <button type="submit" className={styles.main} disabled={starting}>
        {starting ? "Iniciando..." : "Iniciar conversa"}
      </button>
    </form>
  );
}
