import ArrowDropDown from "@mui/icons-material/ArrowDropDown";
import Button from "@mui/material/Button";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import { t } from "../../core/i18n/t";

interface Props {
  onPhoneBook: () => void;
  onSheet: () => void;
  onExport: () => void;
}

const menuId = "contacts-import-export-menu";

export function ImportExportMenu({ onPhoneBook, onSheet, onExport }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const item = (label: string, act: () => void) => (
    <MenuItem
      onClick={() => {
        setAnchor(null);
        act();
      }}
    >
      {label}
    </MenuItem>
  );
  return (
    <>
      <Button
        variant="outlined"
        endIcon={<ArrowDropDown />}
        aria-haspopup="menu"
        aria-controls={anchor ? menuId : undefined}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        Importar / Exportar
      </Button>
      <Menu id={menuId} anchorEl={anchor} open={Boolean(anchor)} onClose={() => setAnchor(null)}>
        {item(t("contacts.buttons.import"), onPhoneBook)}
        {item(t("contacts.buttons.importSheet"), onSheet)}
        {item("Exportar Excel", onExport)}
      </Menu>
    </>
  );
}
