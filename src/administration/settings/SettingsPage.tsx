/*
 * Puts the settings page together from tabs whose number depends on the user and on one stored
 * setting. All settings are loaded once as a key-to-value object, which feeds both the shared
 * editor and the decision about the hours tab. Choosing a tab drops unsaved typing when the tab
 * really changes and then reloads the settings.
 */
import { useState } from "react";
import { asList } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { useSettings } from "../../core/services/useSettings";
import { useSession } from "../../core/session/AuthContext";
import { isOperatorAway, isPlatformMasterCompany, isPlatformOwner } from "../../core/session/roles";
import { useCompanyId } from "../../core/session/useCompanyId";
import type { User } from "../../core/session/user";
import { AccountSecurityCard } from "../account/AccountSecurityCard";
import { HelpsManager } from "../helps/HelpsManager";
import { CompanyHours } from "./CompanyHours";
import { LogoUploader } from "./LogoUploader";
import { ReentryPolicyPanel } from "./ReentryPolicyPanel";
import { SatisfactionSettingsPanel } from "./SatisfactionSettingsPanel";
import { SettingsOptionsTab } from "./SettingsOptionsTab";
import { useSettingsEditor } from "./settingsEditor";

type TabKey = "options" | "attendance" | "security" | "schedules" | "uploader" | "helps";

/**
 * Typed as a full record, so a new tab key does not compile until it has a label.
 */
const labels: Record<TabKey, string> = {
  options: "Opções",
  attendance: "Atendimento",
  security: "Seguranca",
  schedules: "Horários",
  uploader: "Logo",
  helps: "Ajuda",
};

/** An operator in a customer's company only writes the help centre. */
function tabsOf(user: User, hasOwnHours: boolean): TabKey[] {
  // Returns before the other rules, so even an operator with platform rights gets a single tab
  // while away.
  if (isOperatorAway(user)) return ["helps"];
  // Any one of the three roles is enough to add the logo and help tabs.
  const platform = Boolean(user.super) || isPlatformOwner(user) || isPlatformMasterCompany(user);
  return [
    "options",
    "attendance",
    "security",
    ...(hasOwnHours ? (["schedules"] as const) : []),
    ...(platform ? (["uploader", "helps"] as const) : []),
  ];
}

/** What a company decides for itself, tab by tab. */
export default function SettingsPage() {
  const { user } = useSession();
  const companyId = useCompanyId();
  const settings = useSettings();
  const [chosen, setChosen] = useState<TabKey>("options");
  const away = isOperatorAway(user);

  // While the operator is away the key is null instead of the company id; the one tab left to them
  // uses none of these settings.
  const stored = useLoad(away ? null : companyId, async () => {
    const rows = await settings.getAll();
    // A row such as key "call" with value "enabled" becomes the property call: "enabled". Should a
    // key occur twice, the later row wins.
    return Object.fromEntries(asList(rows).map(({ key, value }) => [key, value]));
  });
  const editor = useSettingsEditor(stored);
  const hasOwnHours = stored.data?.scheduleType === "company";

  const tabs = tabsOf(user, hasOwnHours);
  // The chosen tab can vanish. If "schedules" is open and scheduleType changes from "company" to
  // "queue", the list no longer holds it and "options" is shown. An operator away starts with
  // "options" chosen but lands on "helps".
  const tab = tabs.includes(chosen) ? chosen : (tabs[0] ?? "options");
  const choose = (key: TabKey) => {
    setChosen(key);
    // Compares with the tab on screen, which in this call is still the old one despite the line
    // above. Clicking the open tab therefore keeps typed text.
    if (key !== tab) editor.forgetTyped();
    // Colleagues may have changed something meanwhile.
    stored.reload();
  };

  const panel = (name: TabKey, content: React.ReactNode) => (
    <TabPanel value={tab} name={name} style={{ paddingTop: 20 }}>
      {content}
    </TabPanel>
  );
  return (
    <MainContainer>
      <MainHeader title={t("settings.title")} />
      <TabBar
        tabs={tabs.map((key) => ({ key, label: labels[key] }))}
        value={tab}
        onChange={choose}
        aria-label={t("settings.title")}
      />
      {panel(
        "options",
        <>
          <LoadNotice of={stored} rows={6} />
          {stored.data && <SettingsOptionsTab editor={editor} />}
        </>,
      )}
      {panel(
        "attendance",
        <>
          <ReentryPolicyPanel />
          <SatisfactionSettingsPanel />
        </>,
      )}
      {panel("security", <AccountSecurityCard />)}
      {panel("schedules", companyId && <CompanyHours companyId={companyId} />)}
      {panel("uploader", user.super && <LogoUploader />)}
      {panel("helps", user.super && <HelpsManager />)}
    </MainContainer>
  );
}
