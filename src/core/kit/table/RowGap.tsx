interface Props {
  height: number;
  columns: number;
}

/** Stands for the rows of a long table that are out of sight. */
export const RowGap = ({ height, columns }: Props) =>
  height > 0 && (
    <tr aria-hidden>
      <td colSpan={columns} style={{ height, padding: 0 }} />
    </tr>
  );
