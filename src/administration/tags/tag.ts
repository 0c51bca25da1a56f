/** A coloured mark that agents put on conversations. */
export interface Tag {
  id: number;
  name: string;
  color: string;
}
