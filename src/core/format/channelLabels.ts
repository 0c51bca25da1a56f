export const channelLabels: Readonly<Record<string, string | undefined>> = {
  whatsapp: "WhatsApp",
  telegram: "Telegram",
  instagram: "Instagram",
  facebook: "Facebook",
  webchat: "WebRare",
  email: "E-mail",
  phone: "Telefone",
};

/** The display name of a channel; one without a name is shown by its key. */
export const channelLabel = (channel: string): string => channelLabels[channel] ?? channel;
