interface RecoveryLink {
  email: string;
  /** The code that proves that the e-mail was read. */
  token: string;
  invitationMode: boolean;
}

/** What an e-mailed link carries behind its "#", where no server sees it. */
export function readRecoveryLink(fragment: string): RecoveryLink {
  const values = new URLSearchParams(fragment.replace(/^#/, ""));
  const read = (name: string) => values.get(name)?.trim() ?? "";
  return {
    email: read("email").toLowerCase(),
    token: read("token"),
    invitationMode: read("mode").toLowerCase() === "invitation",
  };
}
