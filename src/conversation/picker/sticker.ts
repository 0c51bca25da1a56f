/** A sticker that the company has saved. */
export interface Sticker {
  id: number;
  /** Under the company's public folder. */
  path: string;
  name?: string;
  mimetype?: string;
}
