/*
 * Serves the settings of a company as pairs of key and value, and one set of mail server values
 * shared by all companies. The SMTP, test mail and upload routes demand a super user through
 * platform; changing a company's setting takes an administrator, and reading them just a session.
 * SMTP values go out through shownSmtp, which holds back the password.
 */
import type { TransactionalSmtpSettings } from "../../src/administration/settings/settingsService";
import { readUpload } from "../forms";
import { sendMail } from "../outbox";
import { announce } from "../realtime";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator, signedIn } from "../session";

const masked = (text: string) => text.replace(/^(.{2})[^@]*/, "$1***");

/** One server for the whole platform. */
let smtp: TransactionalSmtpSettings = {
  host: "smtp.calverin.example",
  port: 465,
  secure: true,
  requireTLS: false,
  rejectUnauthorized: true,
  user: "avisos@calverin.example",
  pass: "segredo-do-correio",
  from: "avisos@calverin.example",
  fromName: "VeloraRare",
  connectionTimeout: 10_000,
  greetingTimeout: 10_000,
  socketTimeout: 20_000,
};

/**
 * Takes pass out of the answer and reports only whether one is stored.
 */
const shownSmtp = () => {
  const { pass, user, from, ...others } = smtp;
  return {
    ...others,
    user,
    from,
    hasPassword: Boolean(pass),
    maskedUser: masked(user),
    maskedFrom: masked(from),
  };
};

const settings: Resource = (app) => {
  // Gives the session of a super user and refuses others with 403, so a route can also call it
  // just for the check.
  const platform = (request: Parameters<typeof signedIn>[0]) => {
    const session = signedIn(request);
    return session.user.super ? session : refuse(403, "ERR_NO_PERMISSION");
  };

  app.get("/settings", async (request) =>
    [...signedIn(request).company.settings].map(([key, value]) => ({ key, value })),
  );

  app.get("/settings/transactional-smtp", async (request) => {
    platform(request);
    return shownSmtp();
  });

  app.put<{ Body: TransactionalSmtpSettings }>("/settings/transactional-smtp", async (request) => {
    platform(request);
    // The fields that shownSmtp adds may come back with the form; they are taken out here so that
    // they do not end up in smtp.
    const { hasPassword: _has, maskedUser: _user, maskedFrom: _from, pass, ...sent } = request.body;
    if (!sent.host) refuse(400, "Informe o host SMTP.");
    // An empty or absent pass keeps the stored one, because the client did not receive it and
    // cannot send it back. Other fields left out keep their values too.
    smtp = { ...smtp, ...sent, pass: pass || smtp.pass };
    return shownSmtp();
  });

  app.post<{ Body: { to: string } }>("/auth/smtp-test", async (request) => {
    platform(request);
    sendMail({ to: request.body.to, subject: "Teste de SMTP" });
    return { message: `Mensagem enviada para ${request.body.to}.` };
  });

  app.post("/settings/media-upload", async (request) => {
    const { company } = platform(request);
    await readUpload(request, company, { folder: "logos/" });
    return { mensagem: "Arquivo Anexado" };
  });

  // Fastify prefers a fixed path to a parameter, so a PUT to /settings/transactional-smtp does not
  // arrive here.
  app.put<{ Params: { key: string }; Body: { value: string } }>("/settings/:key", async (request) => {
    const { company } = administrator(request);
    // Values are kept as text: true becomes "true", and null or an absent value becomes an empty
    // text.
    const setting = { key: request.params.key, value: String(request.body.value ?? "") };
    company.settings.set(setting.key, setting.value);
    announce(company, "settings", { action: "update", setting });
    return setting;
  });
};

export default settings;
