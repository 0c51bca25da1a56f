/** The sections that the extensions' screen shows, with what it says above each. */
export const extensionSectionHeadings = {
  ramais: {
    title: "Ramais",
    subtitle: "Ramais da empresa, usuário vinculado e softphone no navegador.",
  },
  grupos: { title: "Grupos de toque", subtitle: "Ramais que tocam juntos ou em sequência." },
  filas: { title: "Filas", subtitle: "Filas de atendimento telefônico." },
  retornos: { title: "Retornos", subtitle: "Chamadas perdidas aguardando retorno." },
} as const;

export type ExtensionSection = keyof typeof extensionSectionHeadings;
