import Chip from "@mui/material/Chip";
import { t } from "../../core/i18n/t";
import styles from "./MessageVariablesPicker.module.css";

/** What each variable puts into the text. The composer fills it when the reply is used. */
const variables = [
  { name: "contactFirstName", text: "{{firstName}}" },
  { name: "contactName", text: "{{name}} " },
  { name: "greeting", text: "{{ms}} " },
  { name: "protocolNumber", text: "{{protocol}} " },
  { name: "hour", text: "{{hora}} " },
] as const;

interface Props {
  onClick: (text: string) => void;
  disabled?: boolean;
}

export function MessageVariablesPicker({ onClick, disabled }: Props) {
  return (
    <fieldset className={styles.box}>
      <legend>{t("messageVariablesPicker.label")}</legend>
      {variables.map(({ name, text }) => (
        <Chip
          key={name}
          size="small"
          color="primary"
          label={t(`messageVariablesPicker.vars.${name}`)}
          disabled={disabled}
          // The text keeps its focus and its caret.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => onClick(text)}
        />
      ))}
    </fieldset>
  );
}
