import InputAdornment from "@mui/material/InputAdornment";
import type { FieldValues } from "react-hook-form";
import { FormNumber } from "./FormNumber";
import type { FieldProps, TextLook } from "./useField";

/** An amount in reais, shown as "1.500,00"; null while the field is empty. */
export function FormMoney<Values extends FieldValues>(props: FieldProps<Values, number | null> & TextLook) {
  return (
    <FormNumber
      {...props}
      places={2}
      slotProps={{
        ...props.slotProps,
        input: { startAdornment: <InputAdornment position="start">R$</InputAdornment> },
      }}
    />
  );
}
