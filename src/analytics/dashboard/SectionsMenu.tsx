/*
 * Draws a button and the popover that it opens, with a checkbox item for each dashboard block on
 * offer and a last item that resets the choice. It keeps no choice of its own: the map of sections
 * comes in as a prop, a click hands the key to a callback, and the ticks change once the parent
 * passes another map.
 */
import CheckBox from "@mui/icons-material/CheckBox";
import CheckBoxOutlineBlank from "@mui/icons-material/CheckBoxOutlineBlank";
import Tune from "@mui/icons-material/Tune";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import MenuItem from "@mui/material/MenuItem";
import MenuList from "@mui/material/MenuList";
import Popover from "@mui/material/Popover";
import { useId } from "react";
import { useMenu } from "../../core/kit/show/useMenu";
import styles from "./dashboard.module.css";
import { type DashboardSection, dashboardSections, type SectionMap } from "./dashboardSections";

interface Props {
  sections: SectionMap;
  /** Offers the report of the companies too. */
  withCompanies: boolean;
  /**
   * Gets only the key, not the new state, so the parent has to flip the entry from the map that it
   * holds.
   */
  onToggle: (key: DashboardSection) => void;
  onReset: () => void;
}

/** Lets people choose which blocks they see. It stays open, as what is chosen shows at once. */
export function SectionsMenu({ sections, withCompanies, onToggle, onReset }: Props) {
  // Two sets of props that belong together: the first goes on the button, the second on the
  // popover.
  const [button, menu] = useMenu();
  // Ties the sentence above the list to the list itself, so that a screen reader reads it as the
  // description of the menu.
  const hint = useId();
  return (
    <>
      <Button variant="outlined" startIcon={<Tune />} {...button}>
        Personalizar
      </Button>
      <Popover
        {...menu}
        anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
        transformOrigin={{ vertical: "top", horizontal: "right" }}
        slotProps={{ paper: { className: styles.menu } }}
      >
        <p id={hint} className={styles.hint}>
          Escolha quais blocos da dashboard ficam visiveis neste navegador.
        </p>
        <MenuList dense autoFocusItem aria-label="Personalizar" aria-describedby={hint}>
          {dashboardSections
            .filter(({ key }) => key !== "companiesReport" || withCompanies)
            .map(({ key, label }) => {
              // Only an explicit false hides a block. A key that the map lacks counts as shown, so
              // { companiesReport: false } unticks that one item and leaves the others ticked.
              const shown = sections[key] !== false;
              return (
                <MenuItem
                  key={key}
                  role="menuitemcheckbox"
                  aria-checked={shown}
                  onClick={() => onToggle(key)}
                  sx={{ gap: 1.25 }}
                >
                  {shown ? (
                    <CheckBox fontSize="small" color="primary" />
                  ) : (
                    <CheckBoxOutlineBlank fontSize="small" color="disabled" />
                  )}
                  {label}
                </MenuItem>
              );
            })}
          <Divider />
          <MenuItem onClick={onReset} sx={{ justifyContent: "center", fontWeight: 700 }}>
            Mostrar tudo
          </MenuItem>
        </MenuList>
      </Popover>
    </>
  );
}
