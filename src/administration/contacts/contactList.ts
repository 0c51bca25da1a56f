/** Contacts under a name, to whom campaigns are sent. */
export interface ContactList {
  id: number;
  name: string;
  companyId?: number;
}
