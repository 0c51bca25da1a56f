import { useLoad } from "../../core/data/useLoad";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { CampaignSettingsForm } from "./CampaignSettingsForm";
import { loadCampaignSettings } from "./campaignSettingsService";

/** How quickly campaigns go out, and the company's own variables in their messages. */
export default function CampaignSettingsPage() {
  const settings = useLoad("settings", loadCampaignSettings, { report: false });
  return (
    <MainContainer>
      <MainHeader title={t("campaignsConfig.title")} />
      <LoadNotice of={settings} />
      {settings.data && <CampaignSettingsForm stored={settings.data} />}
      {!settings.data && settings.error === undefined && <SkeletonRows rows={3} />}
    </MainContainer>
  );
}
