import { useLoad } from "../../core/data/useLoad";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { CampaignSettingsForm } from "./CampaignSettingsForm";
import { loadCampaignSettings } from "./campaignSettingsService";

/** How quickly campaigns go out, and the company's own variables in their messages. */
export default function CampaignSettingsPage() {
  const { data, loading, reload } = useLoad("settings", loadCampaignSettings);
  return (
    <MainContainer>
      <MainHeader title={t("campaignsConfig.title")} />
      {data && <CampaignSettingsForm stored={data} />}
      {!data && (loading ? <SkeletonRows rows={3} /> : <LoadFailure onRetry={reload} />)}
    </MainContainer>
  );
}
