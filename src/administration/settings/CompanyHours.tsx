import { onTop } from "../../core/data/onTop";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import { useCompanies } from "../../platform/customers/useCompanies";
import { ServiceHoursForm } from "../serviceHours/ServiceHoursForm";
import { dayId, type ServiceHoursDay, storedServiceHours } from "../serviceHours/serviceHours";

/** When the whole company serves. Each opening reads the week anew: a colleague may have changed it. */
export function CompanyHours({ companyId }: { companyId: number | string }) {
  const companies = useCompanies();
  const reading = useLoad(companyId, () => companies.find(companyId), { reread: false });
  const { data: company, setData } = reading;
  const { saving, run } = useSave();
  if (!company) return <LoadNotice of={reading} rows={6} />;
  const save = async (typed: ServiceHoursDay[]) => {
    let stored: ServiceHoursDay[] | undefined;
    await run(async () => {
      const now = await companies.find(companyId);
      const [began, present] = [company, now].map((one) => storedServiceHours(one.schedules));
      const schedules = onTop(began, typed, present, dayId);
      await companies.updateSchedules({ id: company.id, schedules });
      setData(() => ({ ...now, schedules }));
      stored = schedules;
      toast.success("Horários atualizados com sucesso.");
    });
    return stored;
  };
  return <ServiceHoursForm initialValues={company.schedules} loading={saving} onSubmit={save} />;
}
