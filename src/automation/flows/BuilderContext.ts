import { createContext, useContext } from "react";
import type { FlowTemplate } from "../templates/flowTemplate";
import type { ActionOption } from "./actionCatalog";
import type { AutomationFlow, BlockData } from "./flow";
import type { AiIntegration, BuilderData } from "./flowService";
import type { AudioOptions, PixBilling } from "./runtimeGuards";

export type BuilderTab = "build" | "rules" | "connections" | "pix" | "ai" | "templates" | "flows";
export type BuilderMode = "tree" | "simple" | "map";

/** What stands over the page: the guided start, a trial run, a ready profile, or a template that asks first. */
export type BuilderDialog = "wizard" | "test" | "ready" | FlowTemplate;

/** What the panels of the flow builder share beside the flow itself, which is in the flow store. */
export interface Builder {
  data: BuilderData;
  /** The actions, each with whether this company can use it. */
  actions: ActionOption[];
  ai: AiIntegration;
  aiMessage: string;
  /** Something is being saved, validated, published or deleted. */
  busy: boolean;

  tab: BuilderTab;
  setTab: (tab: BuilderTab) => void;
  mode: BuilderMode;
  setMode: (mode: BuilderMode) => void;

  /** Opens the block editor, on the selected block unless another is named. */
  openBlock: (id?: string, tab?: "content" | "action" | "path") => void;
  /** Adds a block after the selected one and opens its editor. */
  addBlock: (type: string, preset?: { label?: string; data?: BlockData }) => void;
  createBlockFromAction: (option: ActionOption) => void;
  applyActionToBlock: (option: ActionOption) => void;

  openDialog: (dialog: BuilderDialog) => void;
  /** Makes a flow of a template, or asks first what it needs. */
  applyTemplate: (template: FlowTemplate) => void;
  selectFlow: (flow: AutomationFlow) => void;
  startNewFlow: () => void;
  saveDraft: () => Promise<boolean>;

  pix: PixBilling;
  audio: AudioOptions;
  /** For the whole company; kept until they are applied. */
  changePix: (patch: Partial<PixBilling>) => void;
  changeAudio: (patch: Partial<AudioOptions>) => void;
}

export const BuilderContext = createContext<Builder | null>(null);

export function useBuilder(): Builder {
  const builder = useContext(BuilderContext);
  if (!builder) throw new Error("Only panels of the flow builder have one.");
  return builder;
}

/** What is said where there is no queue to choose. While they could not be read, nobody knows. */
export const useNoQueue = (text: string): string =>
  useBuilder().data.queuesUnread ? "Não foi possível carregar as filas." : text;
