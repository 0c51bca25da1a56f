import Button, { type ButtonProps } from "@mui/material/Button";
import { useRef } from "react";
import type { FieldValues } from "react-hook-form";
import type { FileValue } from "./FormFile";
import { type FieldProps, useField } from "./useField";

interface Props<Values extends FieldValues>
  extends FieldProps<Values, FileValue>,
    Omit<ButtonProps, "name" | "value" | "onChange" | "onClick"> {
  /** The kinds that the browser offers, such as ".png,.jpg" or "image/*". */
  accept?: string;
}

/** Chooses the file that `FormFile` shows. It stands where there is none yet. */
export function FileButton<Values extends FieldValues>({
  control,
  name,
  accept,
  children,
  ...look
}: Props<Values>) {
  const { value, onChange } = useField<Values, FileValue>({ control, name });
  const input = useRef<HTMLInputElement>(null);
  if (value) return null;
  return (
    <>
      <Button {...look} onClick={() => input.current?.click()}>
        {children}
      </Button>
      <input
        ref={input}
        type="file"
        hidden
        accept={accept}
        aria-label={typeof children === "string" ? children : undefined}
        onChange={({ target }) => {
          onChange(target.files?.[0] ?? null);
          // The browser tells of no change when the same file is chosen again.
          target.value = "";
        }}
      />
    </>
  );
}
