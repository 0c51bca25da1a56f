import ConstructionOutlined from "@mui/icons-material/ConstructionOutlined";
import type { ReactNode } from "react";
import { MessagePage } from "../../core/kit/page/MessagePage";
import type { OpenSection, TelephonySectionKey } from "./telephonySections";

const notReady = (name: string) => () => (
  <MessagePage icon={<ConstructionOutlined />} title={name} text="Esta tela ainda não está pronta." />
);

/**
 * What each section shows, fetched when it is opened: `lazyPanel(() => import(...), <SectionLoading />)`. Two
 * sections of one component share it, with its state, unless each has a `key`.
 */
export const sectionPages: Record<TelephonySectionKey, (open: OpenSection) => ReactNode> = {
  uras: notReady("URAs"),
  audios: notReady("Áudios"),
  horarios: notReady("Horários"),
  feriados: notReady("Feriados"),
  musica: notReady("Música de espera"),
  "visao-geral": notReady("Visão Geral"),
  linhas: notReady("Linhas / Troncos"),
  chips: notReady("Chips / GSM"),
  ramais: notReady("Ramais"),
  webrtc: notReady("WebRTC"),
  filas: notReady("Filas"),
  grupos: notReady("Grupos de toque"),
  chamadas: notReady("Chamadas"),
  retornos: notReady("Retornos"),
  sms: notReady("SMS"),
  rotas: notReady("Rotas"),
  saude: notReady("Saúde do motor"),
  migracao: notReady("Migração FreePBX / Issabel"),
};
