import TextField from "@mui/material/TextField";
import type { TextLook } from "../../core/kit/form/useField";
import type { Erp, ErpConfigs } from "./erpConnection";
import type { ErpConnection } from "./useErpConnection";

type TextName<Config> = {
  [Name in keyof Config]-?: Config[Name] extends string ? Name : never;
}[keyof Config];

interface Props<E extends Erp> extends TextLook {
  erp: ErpConnection<E>;
  name: TextName<ErpConfigs[E]>;
}

/** A text of a connection. Secrets have the type "password", and are empty until somebody types another. */
export function ErpText<E extends Erp>({ erp, name, ...look }: Props<E>) {
  return (
    <TextField
      fullWidth
      size="small"
      // Browsers would fill in the password of whoever is signed in.
      autoComplete={look.type === "password" ? "new-password" : "off"}
      {...look}
      value={String(erp.config[name] ?? "")}
      onChange={({ target }) => erp.change({ [name]: target.value } as Partial<ErpConfigs[E]>)}
      slotProps={{ ...look.slotProps, inputLabel: { shrink: true } }}
    />
  );
}
