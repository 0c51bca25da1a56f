/*
 * Takes the key and text of a new variable and offers them to the parent, which may refuse them.
 * The form stays open after each one, so that several can be added in a row.
 */
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { FieldRow } from "../../core/kit/form/FieldRow";
import type { CampaignVariable } from "./campaignSettings";
import styles from "./settings.module.css";

interface Props {
  /** Answers whether the variable was taken; its key may be there already. */
  onAdd: (variable: CampaignVariable) => boolean;
  /**
   * The parent unmounts the form on closing, and whatever was typed but not added is gone.
   */
  onClose: () => void;
}

/**
 * One object serves for each reset; typing puts a copy in its place and leaves it unchanged.
 */
const nothing: CampaignVariable = { key: "", value: "" };

export function VariableForm({ onAdd, onClose }: Props) {
  const [variable, setVariable] = useState(nothing);
  return (
    <form
      className={styles.variable}
      onSubmit={(event) => {
        // Otherwise the browser would submit the form itself and load the page anew, losing
        // unsaved settings.
        event.preventDefault();
        // A refused variable stays in the fields, so that its key can be corrected.
        if (onAdd(variable)) setVariable(nothing);
      }}
    >
      <FieldRow>
        <TextField
          autoFocus
          size="small"
          label="Atalho"
          value={variable.key}
          onChange={({ target }) => setVariable({ ...variable, key: target.value })}
        />
        <TextField
          size="small"
          label="Conteúdo"
          value={variable.value}
          onChange={({ target }) => setVariable({ ...variable, value: target.value })}
        />
      </FieldRow>
      <div className={styles.buttons}>
        <Button color="inherit" onClick={onClose}>
          Fechar
        </Button>
        <Button type="submit" variant="contained">
          Adicionar
        </Button>
      </div>
    </form>
  );
}
