/*
 * Lets administrators list, add, change and delete the holiday periods of a connection. Periods of
 * all connections of a company share one list in memory, so each carries its connection's id,
 * which the listing filters by and then strips.
 */
import type { HolidayPeriod, HolidayPeriodForm } from "../../src/channels/connections/holidayPeriod";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

interface Kept extends HolidayPeriod {
  connectionId: number;
}

const held = companyState<Kept[]>(() => []);

interface OfConnection {
  Params: { id: string };
}
interface ById {
  Params: { id: string; periodId: string };
}

const holidayPeriods: Resource = (app) => {
  const address = "/whatsapp/:id/holiday-periods";
  const find = (periods: Kept[], { periodId }: ById["Params"]) => findById(periods, periodId);

  app.get<OfConnection>(address, async (request) =>
    held(administrator(request).company)
      .filter(({ connectionId }) => connectionId === Number(request.params.id))
      .map(({ connectionId, ...period }) => period),
  );

  app.post<OfConnection & { Body: HolidayPeriodForm }>(address, async (request) => {
    // The two ids follow the body, so values sent under the same names are overwritten.
    const period = {
      ...request.body,
      id: nextId("holidayPeriod"),
      connectionId: Number(request.params.id),
    };
    held(administrator(request).company).push(period);
    return period;
  });

  app.put<ById & { Body: HolidayPeriodForm }>(`${address}/:periodId`, async (request) => {
    const period = find(held(administrator(request).company), request.params);
    // Changes the stored period in place and then restores its id.
    return Object.assign(period, request.body, { id: period.id });
  });

  app.delete<ById>(`${address}/:periodId`, async (request) => {
    const periods = held(administrator(request).company);
    // Relies on find refusing an unknown period, since an index of -1 would make splice remove the
    // last one.
    periods.splice(periods.indexOf(find(periods, request.params)), 1);
    return {};
  });
};

export default holidayPeriods;
