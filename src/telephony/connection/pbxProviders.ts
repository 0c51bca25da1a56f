/** A kind of telephone exchange, with what its connections need to know from the start. */
export interface PbxProvider {
  provider: string;
  label: string;
  /** The name of a new connection. */
  defaultName: string;
  description: string;
  recommended: string;
  hostLabel: string;
  /** The channel that reaches an agent's extension; "{{extension}}" stands for its number. */
  channelTemplate: string;
  extensionTech: "pjsip" | "sip";
}

const anyAsterisk: PbxProvider = {
  provider: "asterisk_ami",
  label: "Asterisk",
  defaultName: "Asterisk AMI",
  description: "Para ambientes Asterisk sem painel Issabel/FreePBX.",
  recommended: "Avançado / genérico",
  hostLabel: "Host/IP Asterisk",
  channelTemplate: "PJSIP/{{extension}}",
  extensionTech: "pjsip",
};

export const pbxProviders: readonly PbxProvider[] = [
  {
    provider: "velora_core",
    label: "Velora Telephony Core (Asterisk 22 LTS)",
    defaultName: "Velora Telephony Core",
    description:
      "Motor nativo de telefonia VeloraRare controlado diretamente via ARI, AMI, PJSIP e WebRTC de alta fidelidade.",
    recommended: "Recomendado (Nativo VeloraRare)",
    hostLabel: "Host/IP Asterisk 22",
    channelTemplate: "PJSIP/{{extension}}",
    extensionTech: "pjsip",
  },
  {
    provider: "freepbx",
    label: "FreePBX",
    defaultName: "FreePBX",
    description: "Integração com FreePBX/Asterisk via AMI, PJSIP/SIP e WebRTC quando disponível.",
    recommended: "Legado (Transição)",
    hostLabel: "Host/IP FreePBX",
    channelTemplate: "PJSIP/{{extension}}",
    extensionTech: "pjsip",
  },
  {
    provider: "issabel",
    label: "Issabel",
    defaultName: "Issabel",
    description: "Integração com Issabel/Asterisk via AMI.",
    recommended: "Legado (Transição)",
    hostLabel: "Host/IP Issabel",
    channelTemplate: "SIP/{{extension}}",
    extensionTech: "sip",
  },
  anyAsterisk,
];

/** Whatever isn't known is taken for an exchange without a panel of its own. */
export const pbxProviderFor = (key?: string | null): PbxProvider =>
  pbxProviders.find(({ provider }) => provider === key) ?? anyAsterisk;
