import ConstructionOutlined from "@mui/icons-material/ConstructionOutlined";
import type { ReactNode } from "react";
import { MessagePage } from "../../core/kit/page/MessagePage";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { SectionLoading } from "./SectionLoading";
import type { OpenSection, TelephonySectionKey } from "./telephonySections";

const loading = <SectionLoading />;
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

const notReady = (name: string) => () => (
  <MessagePage icon={<ConstructionOutlined />} title={name} text="Esta tela ainda não está pronta." />
);

/**
 * What each section shows, fetched when it is opened. Sections of one component share it, with its state, unless
 * each has a `key`.
 */
export const sectionPages: Record<TelephonySectionKey, (open: OpenSection) => ReactNode> = {
  uras: notReady("URAs"),
  audios: notReady("Áudios"),
  horarios: notReady("Horários"),
  feriados: notReady("Feriados"),
  musica: notReady("Música de espera"),
  "visao-geral": (open) => <TelephonyOverview onNavigate={open} />,
  linhas: notReady("Linhas / Troncos"),
  chips: notReady("Chips / GSM"),
  ramais: () => <ExtensionsPage section="ramais" />,
  webrtc: () => <WebRtcSettingsPage />,
  filas: () => <ExtensionsPage section="filas" />,
  grupos: () => <ExtensionsPage section="grupos" />,
  chamadas: notReady("Chamadas"),
  retornos: () => <ExtensionsPage section="retornos" />,
  sms: notReady("SMS"),
  rotas: notReady("Rotas"),
  saude: notReady("Saúde do motor"),
  migracao: notReady("Migração FreePBX / Issabel"),
};
