/*
 * Joins a text field and a colour picker over one form value, so that typing and picking change
 * the same string. The field shows a swatch of the present colour and a button that opens and
 * closes the picker. Whether it is open is local state and never reaches the form. Escape is
 * caught on the element around both, so it works from the field as well as from the picker.
 */
import Palette from "@mui/icons-material/PaletteOutlined";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import { type CSSProperties, type KeyboardEvent, useRef, useState } from "react";
import { HexColorPicker } from "react-colorful";
import type { FieldValues } from "react-hook-form";
import { safeColor } from "../../theme/chosenColor";
import styles from "./FormColor.module.css";
import { FormText } from "./FormText";
import { type FieldProps, type TextLook, useField } from "./useField";

/** The picker names its two areas in English. */
function nameSliders(area: HTMLElement | null) {
  // Relies on the picker drawing the shade area before the hue bar. Without an area the list is
  // empty, both names are undefined, and nothing is set.
  const [shade, hue] = area?.querySelectorAll("[role=slider]") ?? [];
  shade?.setAttribute("aria-label", "Tom");
  hue?.setAttribute("aria-label", "Matiz");
}

/** A colour as "#rrggbb": typed, or taken from a picker that opens below. */
export function FormColor<Values extends FieldValues>(props: FieldProps<Values, string> & TextLook) {
  // Binds to the same `control` and `name` as the `FormText` below, which is how a picked colour
  // shows up in the text.
  const { value, onChange } = useField<Values, string>(props);
  const [picking, setPicking] = useState(false);
  const opener = useRef<HTMLButtonElement>(null);
  const picker = useRef<HTMLDivElement>(null);
  /** Closes the picker alone, and leaves the dialog around it open. */
  const closeByKey = (event: KeyboardEvent<HTMLElement>) => {
    if (!picking || event.key !== "Escape") return;
    // Without this the key would travel on to the dialog, which would close too. While the picker
    // is closed, the early return lets Escape through.
    event.stopPropagation();
    setPicking(false);
    // The picker is still in the page here, as the state change is drawn later. Focus inside it
    // would vanish with it, so it goes back to the button; focus in the text field stays put.
    if (picker.current?.contains(document.activeElement)) opener.current?.focus();
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only hears the keys of what stands in it
    <div onKeyDown={closeByKey}>
      <FormText
        {...props}
        slotProps={{
          ...props.slotProps,
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <span className={styles.swatch} style={{ "--chosen": safeColor(value) } as CSSProperties} />
              </InputAdornment>
            ),
            endAdornment: (
              <InputAdornment position="end">
                <IconButton
                  ref={opener}
                  size="small"
                  edge="end"
                  aria-label="Escolher cor"
                  aria-expanded={picking}
                  onClick={() => setPicking(!picking)}
                >
                  <Palette fontSize="small" />
                </IconButton>
              </InputAdornment>
            ),
          },
        }}
      />
      {picking && (
        <div
          ref={(area) => {
            // React passes null here when the picker goes, so `closeByKey` never asks a removed
            // element.
            picker.current = area;
            nameSliders(area);
          }}
          className={styles.picker}
        >
          <HexColorPicker color={value} onChange={onChange} />
        </div>
      )}
    </div>
  );
}
