import { useState } from "react";
import { create } from "zustand";

export type Fold =
  | "Contrato"
  | "Conexão"
  | "Financeiro"
  | "Cliente"
  | "Suporte"
  | "Automação"
  | "Conversas anteriores"
  | "history"
  | "details";

/** These stay as the agent left them when another conversation is opened; the others begin closed. */
const lasting: Fold[] = ["Suporte", "Automação", "history", "details"];

const useLasting = create<{ open: Fold[] }>(() => ({ open: [] }));

const changed = (folds: Fold[], fold: Fold, open: boolean) => [
  ...folds.filter((one) => one !== fold),
  ...(open ? [fold] : []),
];

/** Which parts of the panel are open. */
export function useFolds() {
  const kept = useLasting((state) => state.open);
  const [own, setOwn] = useState<Fold[]>([]);
  const set = (fold: Fold, open: boolean) => {
    if (lasting.includes(fold)) useLasting.setState(({ open: all }) => ({ open: changed(all, fold, open) }));
    else setOwn((all) => changed(all, fold, open));
  };
  return { isOpen: (fold: Fold) => kept.includes(fold) || own.includes(fold), set };
}

export type Folds = ReturnType<typeof useFolds>;
