/*
 * Gathers two imports and an export under one button with a drop-down menu; the work itself is
 * left to the callbacks, and `useMenu` supplies the properties for button and menu.
 */
import ArrowDropDown from "@mui/icons-material/ArrowDropDown";
import Button from "@mui/material/Button";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { t } from "../../core/i18n/t";
import { useMenu } from "../../core/kit/show/useMenu";

interface Props {
  onPhoneBook: () => void;
  onSheet: () => void;
  onExport: () => void;
}

export function ImportExportMenu({ onPhoneBook, onSheet, onExport }: Props) {
  const [button, menu] = useMenu();
  const item = (label: string, act: () => void) => (
    <MenuItem
      onClick={() => {
        // The menu is closed first, so that it does not stay open behind the question or file
        // chooser that an action may bring up.
        menu.onClose();
        act();
      }}
    >
      {label}
    </MenuItem>
  );
  return (
    <>
      <Button variant="outlined" endIcon={<ArrowDropDown />} {...button}>
        Importar / Exportar
      </Button>
      <Menu id="contacts-import-export-menu" {...menu}>
        {item(t("contacts.buttons.import"), onPhoneBook)}
        {item(t("contacts.buttons.importSheet"), onSheet)}
        {item("Exportar Excel", onExport)}
      </Menu>
    </>
  );
}
