/*
 * Loads the campaign settings and mounts the form once they are there, with a notice for the
 * loading itself.
 */
import { useLoad } from "../../core/data/useLoad";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { CampaignSettingsForm } from "./CampaignSettingsForm";
import { loadCampaignSettings } from "./campaignSettingsService";

/** How quickly campaigns go out, and the company's own variables in their messages. */
export default function CampaignSettingsPage() {
  // The form takes the stored settings as its initial state only, so a later reading wouldn't
  // reach it. It reads them again itself when it saves.
  const settings = useLoad("settings", loadCampaignSettings, { report: false, reread: false });
  return (
    <MainContainer>
      <MainHeader title={t("campaignsConfig.title")} />
      <LoadNotice of={settings} rows={3} />
      {settings.data && <CampaignSettingsForm stored={settings.data} />}
    </MainContainer>
  );
}
