/*
 * Shows an icon button whose menu changes the language of the interface. A choice first switches
 * i18n, then stores the language for the signed-in user, and at last closes the menu and reloads
 * the page. Only a failure of the first step ends this early.
 */
import TranslateIcon from "@mui/icons-material/Translate";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import { loadPage } from "../../core/browser/reloadGuard";
import { asFailure } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import { i18n, type Language } from "../../core/i18n/i18n";
import { languageOptions } from "../../core/i18n/languageOptions";
import { useMenu } from "../../core/kit/show/useMenu";
import { useSession } from "../../core/session/AuthContext";
import styles from "./LanguageSelector.module.css";
import { saveLanguage } from "./userService";

interface Props {
  /** Looks the same with and without. */
  iconOnly?: boolean;
}

export function LanguageSelector(_props: Props) {
  const { user } = useSession();
  const [button, menu] = useMenu();

  const choose = async (language: Language) => {
    try {
      await i18n.changeLanguage(language);
    } catch (failure) {
      // Returns before anything is stored or reloaded, so a language that couldn't be applied
      // isn't saved for the user.
      toastError(failure);
      menu.onClose();
      return;
    }
    if (user.id) {
      // Awaited so that the reload doesn't start while the request is still running. The failure
      // is caught and only logged, because the language has already changed by now; if it were
      // thrown, the menu would stay open and the page wouldn't reload.
      await saveLanguage(user.id, language).catch((failure: unknown) => {
        console.error("Erro ao salvar idioma no backend:", asFailure(failure).message);
      });
    }
    menu.onClose();
    // Screens that are drawn already hold texts of the former language.
    loadPage(() => location.reload());
  };

  return (
    <>
      <Tooltip title="Selecionar idioma">
        <IconButton aria-label="Selecionar idioma" {...button}>
          <TranslateIcon />
        </IconButton>
      </Tooltip>
      <Menu {...menu} slotProps={{ paper: { sx: { mt: 1.5 } } }}>
        {languageOptions.map(({ language, flag, name }) => (
          <MenuItem key={language} selected={language === i18n.language} onClick={() => choose(language)}>
            <img className={styles.flag} src={flag} alt={name} width={24} height={16} />
            {name}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
