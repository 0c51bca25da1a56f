/*
 * Loads a company's week into the form and writes back what was typed, merged with what is stored
 * by then. The merge function is built from the week the form began with, so the two are kept
 * together in one loaded value and replaced together after each save.
 */
import { createMerge } from "../../core/data/onTop";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import { useCompanies } from "../../platform/customers/useCompanies";
import { ServiceHoursForm } from "../serviceHours/ServiceHoursForm";
import { dayId, type ServiceHoursDay, storedServiceHours } from "../serviceHours/serviceHours";

const begin = (week: ServiceHoursDay[]) => ({ week, merge: createMerge(week, dayId) });

/** When the whole company serves. Each opening reads the week anew: a colleague may have changed it. */
export function CompanyHours({ companyId }: { companyId: number | string }) {
  const companies = useCompanies();
  const readWeek = async () => storedServiceHours((await companies.find(companyId)).schedules);
  const reading = useLoad(companyId, () => readWeek().then(begin), { reread: false });
  const { data, setData } = reading;
  const { saving, run } = useSave();
  if (!data) return <LoadNotice of={reading} rows={6} />;
  const save = async (typed: ServiceHoursDay[]) => {
    let stored: ServiceHoursDay[] | undefined;
    await run(async () => {
      // The week is read again right before writing, so that the merge works on the present record
      // rather than on the one from the opening.
      const schedules = data.merge(typed, await readWeek());
      await companies.updateSchedules({ id: Number(companyId), schedules });
      setData(() => begin(schedules));
      stored = schedules;
      toast.success("Horários atualizados com sucesso.");
    });
    // Still undefined when the run failed; the form then skips its reset and keeps what was typed.
    return stored;
  };
  return <ServiceHoursForm initialValues={data.week} loading={saving} onSubmit={save} />;
}
