import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { toast } from "../../core/notify/toast";
import { useCompanies } from "../../core/services/useCompanies";
import { ServiceHoursForm } from "../serviceHours/ServiceHoursForm";
import type { ServiceHoursDay } from "../serviceHours/serviceHours";

interface CompanyWithHours {
  id: number;
  schedules?: ServiceHoursDay[] | null;
}

/** When the whole company serves. Each opening reads the week anew: a colleague may have changed it. */
export function CompanyHours({ companyId }: { companyId: number | string }) {
  const companies = useCompanies<CompanyWithHours>();
  const { data: company, error, reload } = useLoad(companyId, () => companies.find(companyId));
  const { saving, run } = useSave();
  if (!company) return error ? <LoadFailure onRetry={reload} /> : <SkeletonRows />;
  const save = (schedules: ServiceHoursDay[]) =>
    run(async () => {
      await companies.updateSchedules({ id: company.id, schedules });
      toast.success("Horários atualizados com sucesso.");
    });
  return <ServiceHoursForm initialValues={company.schedules} loading={saving} onSubmit={save} />;
}
