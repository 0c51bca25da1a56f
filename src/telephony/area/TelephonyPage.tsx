/*
 * Turns the telephony address into a screen: it asks for the user's access, works out the section
 * and the mode from the route, and draws header, tabs, content and, for administrators, the
 * settings drawer. The address is the source of truth, so tabs, buttons and drawer only navigate,
 * and the next render follows. The drawer's open state is the one thing held here.
 */
import ArrowBack from "@mui/icons-material/ArrowBack";
import PhoneOutlined from "@mui/icons-material/PhoneOutlined";
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import Button from "@mui/material/Button";
import { useState } from "react";
import { Navigate, useNavigate, useParams, useSearchParams } from "react-router";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { paths } from "../../core/routes/paths";
import { SectionLoading } from "./SectionLoading";
import { SettingsDrawer } from "./SettingsDrawer";
import { SettingsHome } from "./SettingsHome";
import { sectionPages } from "./sectionPages";
import styles from "./telephonyArea.module.css";
import { placeOf, sectionLists, settingsHome, type TelephonyPlace } from "./telephonySections";
import { useTelephonyAccess } from "./useTelephonyAccess";

/**
 * Mounted only once access is known, so `administrator` is a settled yes or no and nobody is
 * redirected on a provisional answer.
 */
function TelephonyFrame({ administrator }: { administrator: boolean }) {
  const { secao } = useParams();
  const [query] = useSearchParams();
  const navigate = useNavigate();
  const [drawerOpen, setDrawerOpen] = useState(false);
  // `place` is the section really shown, which may differ from the one in the address; the
  // redirect below then corrects the address.
  const { place, settingsMode } = placeOf(secao, query.get("config"), administrator);
  const { settings, operation } = sectionLists(administrator);

  // The one way to change section. It closes the drawer first, since this component may stay
  // mounted across the navigation and the drawer would remain open over the new section.
  const navigateToSection = (key: TelephonyPlace, asSettings = false) => {
    setDrawerOpen(false);
    // The settings flag is left out for the settings' own start page: `asSettings` true gives true
    // for an ordinary key and false for `settingsHome`.
    navigate(paths.telephony(key, asSettings && key !== settingsHome));
  };
  // The drawer and the settings' start page call with a key alone, so the flag is fixed here.
  const openSettings = (key: TelephonyPlace) => navigateToSection(key, true);

  // Settings mode puts the general page before the technical sections, as it isn't one of that
  // list; everyday mode shows the operation sections as they are.
  const tabs: { key: TelephonyPlace; label: string }[] = settingsMode
    ? [{ key: settingsHome, label: t("telephonyNavigation.general") }, ...settings]
    : operation;
  // False when the current section has no tab in this mode. The bar then selects none, and the
  // panel drops its role and label, which would otherwise point to a tab that doesn't exist.
  const tab = tabs.some(({ key }) => key === place) && place;

  // The redirect replaces the history entry; otherwise the back button would return to the
  // uncorrected address and be sent forward again. Changing tabs passes `settingsMode` on, so one
  // stays among the settings until the button back to the operation is used.
  return (
    <MainContainer>
      {secao !== place && <Navigate to={paths.telephony(place)} replace />}
      <PageHeader
        title={
          <span className={styles.title}>
            {settingsMode ? <SettingsOutlined /> : <PhoneOutlined />}
            {t(settingsMode ? "telephonyNavigation.settings" : "telephonyNavigation.title")}
          </span>
        }
        description={t(
          settingsMode ? "telephonyNavigation.technicalSubtitle" : "telephonyNavigation.operationSubtitle",
        )}
        right={
          administrator &&
          (settingsMode ? (
            <Button
              variant="outlined"
              startIcon={<ArrowBack />}
              onClick={() => navigateToSection("visao-geral")}
            >
              {t("telephonyNavigation.backToOperation")}
            </Button>
          ) : (
            <Button
              variant="outlined"
              startIcon={<SettingsOutlined />}
              aria-label={t("telephonyNavigation.settings")}
              aria-haspopup="dialog"
              onClick={() => setDrawerOpen(true)}
            >
              {t("telephonyNavigation.settingsShort")}
            </Button>
          ))
        }
      />
      <TabBar
        group="telephony"
        tabs={tabs}
        value={tab}
        onChange={(key) => navigateToSection(key, settingsMode)}
        // Each tab is a screen with an address: the arrow keys pass over them, Enter opens one.
        selectionFollowsFocus={false}
        scrollButtons="auto"
        allowScrollButtonsMobile
        aria-label={t(
          settingsMode ? "telephonyNavigation.settings" : "telephonyNavigation.operationNavigation",
        )}
      />
      <TabPanel
        group="telephony"
        value={place}
        name={place}
        className={styles.content}
        {...(!tab && { role: undefined, "aria-labelledby": undefined })}
      >
        {place === settingsHome ? (
          <SettingsHome sections={settings} onOpen={openSettings} />
        ) : (
          sectionPages[place](navigateToSection)
        )}
      </TabPanel>
      {administrator && (
        <SettingsDrawer
          open={drawerOpen}
          onClose={() => setDrawerOpen(false)}
          sections={settings}
          place={place}
          onOpen={openSettings}
        />
      )}
    </MainContainer>
  );
}

/**
 * Everything about the company's telephony, at one address for each section. Who may administer it is asked
 * once, so that the sections change at once.
 */
export default function TelephonyPage() {
  const { allowed, error, retry } = useTelephonyAccess();
  // Tested before `allowed`, so that a failed request offers a retry instead of an endless
  // spinner.
  if (error) return <LoadFailure text={t("telephonyNavigation.accessError")} onRetry={retry} />;
  // Null means not yet known and is kept apart from false, which shows the frame without the
  // administrator's buttons and drawer.
  return allowed === null ? <SectionLoading /> : <TelephonyFrame administrator={allowed} />;
}
