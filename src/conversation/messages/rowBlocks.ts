interface RowBlock<Row> {
  key: number;
  rows: Row[];
}

export const blockLength = 40;

/**
 * Puts neighbouring rows together, so that the browser can pass over many of them at once. Blocks are counted from
 * the place of a row that is held all the time: rows keep their block while others come in at both ends.
 */
export function rowBlocks<Row>(rows: Row[], origin: number): RowBlock<Row>[] {
  const blocks: RowBlock<Row>[] = [];
  for (const [place, row] of rows.entries()) {
    const key = Math.floor((place - origin) / blockLength);
    const last = blocks.at(-1);
    if (last?.key === key) last.rows.push(row);
    else blocks.push({ key, rows: [row] });
  }
  return blocks;
}
