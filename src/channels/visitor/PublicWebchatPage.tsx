/*
 * Builds the visitor's chat page around one store, created once from the page's address. Until the
 * configuration arrives, a waiting text or the error fills the page; after that the store decides
 * between the conversation, the farewell and the start form. The child components receive the same
 * store object and change the view by changing its state.
 */
import { type CSSProperties, useEffect, useState } from "react";
import { useStore } from "zustand";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { unlockChimeAudio } from "./chime";
import { EndedPanel } from "./EndedPanel";
import styles from "./PublicWebchatPage.module.css";
import { StartForm } from "./StartForm";
import { VisitorHeader } from "./VisitorHeader";
import { VisitorTalk } from "./VisitorTalk";
import { createVisitorRare } from "./visitorRare";
import { readWebchatAddress } from "./webchatAddress";
import { widgetColors } from "./widgetColors";

/**
 * Browsers hold back sound until the user has acted on the page, so either kind of input serves to
 * unlock the chime.
 */
const gestures = ["pointerdown", "keydown"] as const;

/**
 * Where visitors of a company's website write to it: framed by the site, or opened by a link. It is loaded without
 * the application around it, so it uses none of the application's controls, texts and colours.
 */
export default function PublicWebchatPage() {
  const [address] = useState(() => readWebchatAddress(location));
  // The initializer keeps one store for the life of the page; a store made on each render would
  // lose the conversation.
  const [rare] = useState(() => createVisitorRare(address));
  const { config, error, sessionToken, ended, uploading } = useStore(rare.store);
  useKeepPage(uploading);

  // Whatever open returns is handed to React as the effect's cleanup.
  useEffect(() => rare.open(), [rare]);
  useEffect(() => {
    for (const gesture of gestures) window.addEventListener(gesture, unlockChimeAudio);
    return () => {
      for (const gesture of gestures) window.removeEventListener(gesture, unlockChimeAudio);
    };
  }, []);

  const place = address.linkMode ? `${styles.place} ${styles.link}` : styles.place;
  if (!config) {
    return (
      <div className={place}>
        <p className={styles.word} role={error ? "alert" : "status"}>
          {error || "Carregando..."}
        </p>
      </div>
    );
  }
  const { ground, text, shade } = widgetColors(config.primaryColor);
  // The style sheets take the company's colours from these variables, which also reach all
  // children of the element that carries them.
  const colors = {
    "--visitor-primary": ground,
    "--visitor-on-primary": text,
    "--visitor-shade": shade,
  } as CSSProperties;
  // A session token goes before the ended mark, so the farewell shows only when no session is
  // left.
  return (
    <div className={place} style={colors}>
      <main className={styles.column}>
        <VisitorHeader rare={rare} config={config} linkMode={address.linkMode} />
        {sessionToken ? (
          <VisitorTalk rare={rare} />
        ) : ended ? (
          <EndedPanel onAgain={rare.beginAgain} linkMode={address.linkMode} />
        ) : (
          <StartForm rare={rare} config={config} />
        )}
      </main>
    </div>
  );
}
