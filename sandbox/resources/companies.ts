import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";

const companies: Resource = (app) => {
  app.get<{ Params: { companyId: string } }>("/companies/listPlan/:companyId", async (request) => {
    const { company } = signedIn(request);
    if (company.id !== Number(request.params.companyId)) return refuse(404, "ERR_NO_COMPANY_FOUND");
    return { id: company.id, name: company.name };
  });
};

export default companies;
