/*
 * Lists the queues, tags and connections of a company as plain data. Other seeds refer to queues
 * by name, so these names work as keys: `seedConversations` compares them exactly, accents
 * included, and a ticket whose queue is not found gets null instead.
 */
import type { Whatsapp } from "../../../src/channels/connections/whatsapp";

/** What administrators have set up in every company. */
export const queues = [
  { name: "Suporte", color: "#1976d2" },
  { name: "Financeiro", color: "#2e7d32" },
  { name: "Comercial", color: "#ed6c02" },
  { name: "Instalação", color: "#7b1fa2" },
  { name: "Cancelamento", color: "#c62828" },
];

export const tags = [
  { name: "Cliente novo", color: "#0288d1" },
  { name: "Urgente", color: "#d32f2f" },
  { name: "Visita agendada", color: "#7b1fa2" },
  { name: "Negociação", color: "#f57c00" },
  { name: "Elogio", color: "#388e3c" },
];

/**
 * `seedConversations` opens all its tickets on the company's first connection and writes nothing
 * when there is none.
 */
export const connections: Partial<Whatsapp>[] = [
  { name: "Atendimento", status: "CONNECTED", isDefault: true, number: "5519955500100" },
];

/** Further connections of a whole company, in every state. */
export const moreConnections: Partial<Whatsapp>[] = [
  { name: "Vendas", status: "CONNECTED", provider: "meta_cloud", number: "5519955500200" },
  { name: "Cobrança", status: "qrcode", qrcode: "2@sandbox-Y29uZWN0YS1maWJyYQ,cobranca,0001", retries: 1 },
  { name: "Plantão", status: "DISCONNECTED", number: "5519955500300" },
  { name: "Filial Sul", status: "PAIRING" },
  { name: "Instalações", status: "TIMEOUT", number: "5519955500400" },
  { name: "Reserva", status: "OPENING", isActive: false },
];
