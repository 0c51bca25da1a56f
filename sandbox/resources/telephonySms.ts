/*
 * Lists a company's text messages and accepts new ones, which turn from queued to sent on a timer
 * without leaving the program. The send route and the list share one array, newest first.
 */
import type { PbxSms } from "../../src/telephony/agentCalls/agentCalls";
import { announce } from "../realtime";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

/**
 * Given fields come last and win: sending passes "queued" over the default "sent".
 */
const sms = (fields: Partial<PbxSms>): PbxSms => ({
  id: nextId("pbxSms"),
  createdAt: new Date().toISOString(),
  status: "sent",
  direction: "outbound",
  canReply: true,
  ...fields,
});

/**
 * Starts with one message received two hours ago (7,200,000 ms), from the first contact if there
 * is one.
 */
const held = companyState(({ contacts }) => [
  sms({
    direction: "inbound",
    status: "received",
    phone: contacts[0]?.number ?? "5511987650000",
    messagePreview: "Vocês atendem no sábado?",
    createdAt: new Date(Date.now() - 7_200_000).toISOString(),
  }),
]);

const telephonySms: Resource = (app) => {
  app.get("/telephony/sms", async (request) => ({ records: held(signedIn(request).company) }));
  app.post<{ Body: { number: string; message: string } }>("/telephony/sms/send", async (request) => {
    const { company } = signedIn(request);
    const { number, message } = request.body;
    const record = sms({ phone: number, messagePreview: message.slice(0, 60), status: "queued" });
    held(company).unshift(record);
    // Runs after the reply has gone out. It changes the very record in the list, so a reload on
    // the event finds "sent".
    setTimeout(() => {
      record.status = "sent";
      announce(company, "telephony-event", { type: "telephony:sms" });
    }, 1500);
    return { status: "queued" };
  });
};

export default telephonySms;
