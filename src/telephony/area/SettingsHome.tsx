/*
 * The start page of the telephony settings: a hint, the overview in its configuration form, and
 * one button for each section under its group's heading. Both the overview and the buttons leave
 * through the caller's `onOpen`.
 */
import Button from "@mui/material/Button";
import { t } from "../../core/i18n/t";
import { TelephonyOverview } from "./sectionPages";
import styles from "./telephonyArea.module.css";
import { groupSections, type OpenSection, type TelephonySection } from "./telephonySections";

interface Props {
  sections: TelephonySection[];
  onOpen: OpenSection;
}

/** Every technical section, by what it is for. */
export function SettingsHome({ sections, onOpen }: Props) {
  // The sections come already chosen for the user's rights; nothing is filtered here.
  return (
    <>
      <p className={styles.hint}>{t("telephonyNavigation.settingsHint")}</p>
      <TelephonyOverview configuration onNavigate={onOpen} />
      <div className={styles.groups}>
        {groupSections(sections).map(({ group, sections: own }) => (
          <section key={group} className={styles.group} aria-label={group}>
            <h2>{group}</h2>
            {own.map(({ key, label, icon: Icon }) => (
              <Button key={key} fullWidth startIcon={<Icon />} onClick={() => onOpen(key)}>
                {label}
              </Button>
            ))}
          </section>
        ))}
      </div>
    </>
  );
}
