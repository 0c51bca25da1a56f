/*
 * Lays out the shortcuts in three groups: finance, customer and notices. The finance and notice
 * cards are derived from the situation and report their key through onRun, while the customer
 * cards are fixed and open dialogs of the parent. The component holds no state; what is running or
 * linking comes in as props.
 */
import type { ReactNode } from "react";
import type { SearchSource } from "./ispContext";
import { type CardAction, QuickActionSection } from "./QuickActionSection";
import {
  type ActionKey,
  financialShortcuts,
  noticeShortcuts,
  type QuickAction,
  type Situation,
} from "./quickAction";

interface Props {
  situation: Situation;
  /** The key of the action under way. */
  running: string;
  /** A customer is being linked or unlinked. */
  linking: boolean;
  onRun: (key: ActionKey) => void;
  onIdentify: (source: SearchSource) => void;
  onProfile: () => void;
  children?: ReactNode;
}

/** What an agent does for the customer, as large cards for a thumb. */
export function CustomerShortcuts({ situation, running, linking, children, ...props }: Props) {
  const { onRun, onIdentify, onProfile } = props;
  // Binds each action to its own key, so the section can call run without knowing about onRun.
  const cards = (actions: QuickAction[]): CardAction[] =>
    actions.map((action) => ({ ...action, run: () => onRun(action.key) }));
  // While linking, the spinner sits on "identificar", whichever card opened the search, and both
  // search cards are disabled. Editing the profile stays possible.
  return (
    <>
      <QuickActionSection
        title="Financeiro"
        actions={cards(financialShortcuts(situation))}
        loadingKey={running}
      />
      <QuickActionSection
        title="Cliente"
        loadingKey={linking ? "identificar" : ""}
        actions={[
          {
            key: "editar-perfil",
            label: "Editar perfil",
            tooltip: "Edita os dados do cliente deste atendimento",
            disabled: false,
            run: onProfile,
          },
          {
            key: "identificar",
            label: "Identificar",
            tooltip: "Localiza e vincula o cliente ao atendimento",
            disabled: linking,
            run: () => onIdentify("all"),
          },
          {
            key: "buscar-hubsoft",
            label: "Buscar HubSoft",
            tooltip: "Busca o cliente diretamente na integração HubSoft",
            disabled: linking,
            // Opens the same dialog as the card before it, with another source chosen at the
            // start.
            run: () => onIdentify("hubsoft"),
          },
        ]}
      />
      {children}
      <QuickActionSection title="Avisos" actions={cards(noticeShortcuts(situation))} loadingKey={running} />
    </>
  );
}
