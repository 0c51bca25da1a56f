/*
 * Turns a section key into the page that stands for it. Each page sits behind a dynamic import
 * wrapped by `lazyPanel`, and the table at the end maps a key to a function that renders the
 * panel. The Record type makes the compiler demand an entry for each section in the table of
 * sections, but the home of the settings has none, so that place must be handled before looking
 * here.
 */
import type { ReactNode } from "react";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { SectionLoading } from "./SectionLoading";
import type { OpenSection, TelephonySectionKey } from "./telephonySections";

const loading = <SectionLoading />;
/**
 * The panels are made once, at module level. Made during a render, each would be a new component
 * type, and React would unmount the page and lose its state.
 */
const ExtensionsPage = lazyPanel(
  () => import("../extensions/ExtensionsPage").then((module) => module.ExtensionsPage),
  loading,
);
export const TelephonyOverview = lazyPanel(
  () => import("../overview/TelephonyOverview").then((module) => module.TelephonyOverview),
  loading,
);
const WebRtcSettingsPage = lazyPanel(
  () => import("../webRtc/WebRtcSettingsPage").then((module) => module.WebRtcSettingsPage),
  loading,
);

const TrunksPage = lazyPanel(
  () => import("../trunks/TrunksPage").then((module) => module.TrunksPage),
  loading,
);
const CallFlowEditor = lazyPanel(
  () => import("../callFlow/CallFlowEditor").then((module) => module.CallFlowEditor),
  loading,
);
const CallRoutesPage = lazyPanel(
  () => import("../routes/CallRoutesPage").then((module) => module.CallRoutesPage),
  loading,
);
const GsmChipsPage = lazyPanel(
  () => import("../gsm/GsmChipsPage").then((module) => module.GsmChipsPage),
  loading,
);
const GsmSmsPage = lazyPanel(() => import("../gsm/GsmSmsPage").then((module) => module.GsmSmsPage), loading);
const AgentCallsPage = lazyPanel(
  () => import("../agentCalls/AgentCallsPage").then((module) => module.AgentCallsPage),
  loading,
);
const EngineHealthSection = lazyPanel(
  () => import("../engine/EngineHealthSection").then((module) => module.EngineHealthSection),
  loading,
);
const PbxMigrationSection = lazyPanel(
  () => import("../migration/PbxMigrationSection").then((module) => module.PbxMigrationSection),
  loading,
);

/**
 * What each section shows, fetched when it is opened. Sections of one component share it, with its state, unless
 * each has a `key`.
 */
export const sectionPages: Record<TelephonySectionKey, (open: OpenSection) => ReactNode> = {
  // The five kinds share one component, so the key makes React mount a new editor on a change of
  // section. Without it a dialog opened for a menu would stay open, with that menu's id, over the
  // list of sounds.
  uras: () => <CallFlowEditor key="ivrs" kind="ivrs" />,
  audios: () => <CallFlowEditor key="audios" kind="audios" />,
  horarios: () => <CallFlowEditor key="schedules" kind="schedules" />,
  feriados: () => <CallFlowEditor key="holidays" kind="holidays" />,
  musica: () => <CallFlowEditor key="music" kind="music" />,
  "visao-geral": (open) => <TelephonyOverview onNavigate={open} />,
  linhas: () => <TrunksPage />,
  chips: () => <GsmChipsPage />,
  // The sections of this page carry no key: going from "ramais" to "filas" in the same place
  // changes the prop and keeps the mounted page with its state.
  ramais: () => <ExtensionsPage section="ramais" />,
  webrtc: () => <WebRtcSettingsPage />,
  filas: () => <ExtensionsPage section="filas" />,
  grupos: () => <ExtensionsPage section="grupos" />,
  chamadas: () => <AgentCallsPage />,
  retornos: () => <ExtensionsPage section="retornos" />,
  sms: () => <GsmSmsPage />,
  rotas: () => <CallRoutesPage />,
  saude: () => <EngineHealthSection />,
  migracao: () => <PbxMigrationSection />,
};
