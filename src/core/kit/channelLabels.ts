const labels: Record<string, string> = {
  whatsapp: "WhatsApp",
  telegram: "Telegram",
  instagram: "Instagram",
  facebook: "Facebook",
  webchat: "WebRare",
  email: "E-mail",
  phone: "Telefone",
};

/** The display name of a channel; a channel without one is shown by its key. */
export const channelLabels: Readonly<Record<string, string | undefined>> = labels;

export const channelLabel = (channel: string): string => channelLabels[channel] ?? channel;
