import type { Ref } from "react";

interface Props {
  /** Opens the browser's choice by its `click()`. */
  ref: Ref<HTMLInputElement>;
  onChoose: (sheet: File) => void;
}

/** Chooses a spreadsheet with contacts. It keeps none, so that nothing is imported by a later press. */
export function SheetInput({ ref, onChoose }: Props) {
  return (
    <input
      ref={ref}
      type="file"
      id="upload"
      name="file"
      accept=".xls,.xlsx"
      aria-label="Planilha"
      hidden
      onChange={({ target }) => {
        const sheet = target.files?.[0];
        target.value = "";
        if (sheet) onChoose(sheet);
      }}
    />
  );
}
