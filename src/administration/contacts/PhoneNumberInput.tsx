/*
 * Edits a telephone number as a country and a local part, while the value outside is one row of
 * digits. At each drawing `splitNumber` takes the value apart and `formatLocal` shapes the local
 * part; typing, pasting and choosing a country put digits together again and hand them to
 * `onChange`. The parent holds the number, and only the chosen country is remembered here.
 */
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { type ChangeEvent, type ClipboardEvent, type Ref, useState } from "react";
import { useDigitsCaret } from "../../core/kit/form/useDigitsCaret";
import { countryDialCodes } from "./countryDialCodes";
import styles from "./PhoneNumberInput.module.css";
import { formatLocal, pastedNumber, splitNumber, typedLocal } from "./phoneNumber";

interface Props {
  /** The country's digits followed by the national number's. */
  value?: string;
  onChange: (event: { target: { value: string } }) => void;
  onBlur?: () => void;
  error?: boolean;
  helperText?: string;
  disabled?: boolean;
  /** The number field, for whoever has to bring the person there. */
  ref?: Ref<HTMLInputElement>;
}

/** A telephone number of any country, in the shape in which people write it there. */
export function PhoneNumberInput({ value = "", onChange, ref, disabled, ...field }: Props) {
  const [chosen, setChosen] = useState(countryDialCodes[0]!.code);
  const { code: known, local } = splitNumber(value);
  // A country found in the value wins; the remembered choice fills in when the value names none,
  // as it may while the field is still empty.
  const code = known ?? chosen;
  const shown = formatLocal(code, local);
  const [inputRef, noteCaret] = useDigitsCaret(shown);

  // The first character, the plus sign, is cut off: "+55" and "11900000001" give "5511900000001".
  const report = (country: string, digits: string) =>
    onChange({ target: { value: country.slice(1) + digits } });

  const type = ({ target }: ChangeEvent<HTMLInputElement>) => {
    // The caret is noted before the report, because the new value is formatted anew and characters
    // may appear or vanish in front of it.
    noteCaret(target);
    report(code, typedLocal(code, local, target.value));
  };
  const paste = (event: ClipboardEvent) => {
    const whole = pastedNumber(code, event.clipboardData.getData("text"));
    // Without a whole number the browser pastes as usual and `type` handles the result; otherwise
    // its own paste is stopped, or the text would be entered a second time.
    if (!whole) return;
    event.preventDefault();
    onChange({ target: { value: whole } });
  };

  return (
    <div className={styles.number}>
      <TextField
        select
        size="small"
        disabled={disabled}
        value={code}
        onChange={({ target }) => {
          // Stored as well as reported, since the digits that come back may not tell the country.
          setChosen(target.value);
          report(target.value, local);
        }}
        sx={{ minWidth: 140 }}
        slotProps={{
          htmlInput: { "aria-label": "País" },
          select: {
            renderValue: (shownCode) => {
              const country = countryDialCodes.find((one) => one.code === shownCode);
              return `${country?.flag} ${country?.code}`;
            },
            MenuProps: { slotProps: { paper: { sx: { maxHeight: 320 } } } },
          },
        }}
      >
        {countryDialCodes.map((country) => (
          // The flag stands outside the text, so that typing a country's first letters finds it.
          <MenuItem key={country.code} value={country.code} dense>
            <span className={styles.flag} data-flag={country.flag}>
              {country.name} ({country.code})
            </span>
          </MenuItem>
        ))}
      </TextField>
      <TextField
        {...field}
        inputRef={(element: HTMLInputElement | null) => {
          // The element is needed twice: for the caret here, and for the caller's `ref`, which may
          // be a function or an object.
          inputRef.current = element;
          if (typeof ref === "function") ref(element);
          else if (ref) ref.current = element;
        }}
        size="small"
        fullWidth
        type="tel"
        disabled={disabled}
        placeholder="Número de telefone"
        value={shown}
        onChange={type}
        onPaste={paste}
        slotProps={{ htmlInput: { "aria-label": "Número de telefone" } }}
      />
    </div>
  );
}
