/*
 * Shows a company's name and schedules and lets an administrator replace the schedules. The
 * company always comes from the session, and the id in the path only has to agree with it.
 */
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator, type Session, signedIn } from "../session";
import type { Company } from "../world/company";

/** People see their own company only. */
function own(session: Session, companyId: string) {
  // The path gives text, so "7" is compared as 7, and text that is no number equals no id. Another
  // company's id gets the same 404 as an unknown one.
  if (session.company.id !== Number(companyId)) refuse(404, "ERR_NO_COMPANY_FOUND");
  return session.company;
}

const companies: Resource = (app) => {
  app.get<{ Params: { companyId: string } }>("/companies/:companyId", async (request) => {
    const { id, name, schedules = [] } = own(signedIn(request), request.params.companyId);
    return { id, name, schedules };
  });

  app.put<{ Params: { companyId: string }; Body: { schedules: Company["schedules"] } }>(
    "/companies/:companyId/schedules",
    async (request) => {
      const company = own(administrator(request), request.params.companyId);
      // The list is replaced and not merged, so the body has to carry all the schedules that
      // should remain.
      company.schedules = request.body.schedules;
      return { id: company.id, schedules: company.schedules };
    },
  );

  app.get<{ Params: { companyId: string } }>("/companies/listPlan/:companyId", async (request) => {
    const { company } = signedIn(request);
    if (company.id !== Number(request.params.companyId)) return refuse(404, "ERR_NO_COMPANY_FOUND");
    return { id: company.id, name: company.name };
  });
};

export default companies;
