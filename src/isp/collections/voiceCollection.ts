/** How a company's customers are called about what they owe. Null leaves the choice to the back end. */
export interface VoiceCollectionConfig {
  voice: string;
  /** Where key 1 leads; without one it sends the boleto. */
  transferExtension: string | null;
  trunkId: number | null;
  /** Sends what key 2 asks for. */
  whatsappId: number | null;
  introAudioId: number | null;
  menuAudioId: number | null;
}

interface Named {
  id: number;
  name: string;
}

export interface VoiceConfigAnswer {
  config?: Partial<VoiceCollectionConfig> | null;
  /** Whether the speech service answers. */
  tts?: { ok?: boolean } | null;
  trunks?: Named[] | null;
  whatsapps?: (Named & { status?: string | null })[] | null;
  audios?: (Named & { durationSeconds?: number | null })[] | null;
  voices?: string[] | null;
}

/** Automatic calls need a voice and a line. */
export const isVoiceReady = (answer: VoiceConfigAnswer | undefined): boolean =>
  answer?.tts?.ok === true && Boolean(answer.trunks?.length);

export interface VoiceCall {
  id: number;
  status: string;
  result?: string | null;
  /** The keys that the customer pressed. */
  digits?: (string | number)[] | null;
  durationSec?: number | null;
  recordingId?: number | string | null;
  error?: string | null;
}

export const voiceLabels: Record<string, string | undefined> = {
  pf_dora: "Dora (feminina)",
  pm_alex: "Alex (masculina)",
  pm_santa: "Santa (masculina)",
};

export const voiceCallStatusLabels: Record<string, string | undefined> = {
  preparing: "Gerando o áudio…",
  dialing: "Chamando…",
  answered: "Em ligação",
  completed: "Concluída",
  no_answer: "Não atendida",
  skipped: "Não ligou (título já pago ou inválido)",
  failed: "Falhou",
};

const finalVoiceCallStatuses = ["completed", "no_answer", "skipped", "failed"];

export const hasEnded = ({ status }: VoiceCall): boolean => finalVoiceCallStatuses.includes(status);

export const voiceCallResultLabels: Record<string, string | undefined> = {
  paid_claim: "Cliente informou que já pagou (tecla 3)",
  whatsapp_sent: "Boleto/pix enviado pelo WhatsApp (tecla 2)",
  whatsapp_failed: "Tentou enviar pelo WhatsApp, mas falhou",
  transfer: "Transferida para atendente (tecla 1)",
  no_agent_whatsapp: "Sem atendente: boleto enviado pelo WhatsApp",
  no_input: "Cliente não digitou nenhuma opção",
  hangup: "Cliente desligou",
  no_answer: "Não atendeu",
  skipped_paid: "Título já pago no ERP",
  failed: "Falha na ligação",
};
