/*
 * Plays GSM modems and the move from an older exchange, for administrators. `held` keeps each
 * company's chips and its last analysis. A saved chip takes its modem out of later scans. An
 * analysis shows up in the sources until another, or the finished migration, replaces it. No
 * device or server is contacted: modems, command replies and most figures are fixed.
 */
import type { GsmChannel, GsmDevice } from "../../src/telephony/gsm/gsm";
import type { MigrationAnalysis } from "../../src/telephony/migration/pbxMigration";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";
import { telephonyOf } from "../world/telephony";

/**
 * The casts widen the types; from the bare values, `analysis` could hold nothing but null.
 */
const held = companyState(() => ({ chips: [] as GsmChannel[], analysis: null as MigrationAnalysis | null }));

/**
 * The second modem has little more than a path and a note, to cover entries whose optional fields
 * are absent.
 */
const modems: GsmDevice[] = [
  {
    devicePath: "/dev/ttyUSB0",
    vendor: "Huawei",
    model: "E173",
    carrier: "VIVO",
    signalDbm: -71,
    signalPercentage: 68,
    voiceCapable: true,
    smsCapable: true,
    phoneNumber: "75999990001",
    technology: "3G",
  },
  { devicePath: "/dev/ttyUSB3", note: "modem sem identificação", smsCapable: true },
];

/**
 * Only the extensions and their total follow the input; the other totals are constants. An
 * extension without a display name gets an empty name.
 */
const analyse = (
  host: string,
  extensions: { extension: string; displayName?: string | null }[],
): MigrationAnalysis => ({
  status: "finished",
  host,
  summary: {
    totalExtensions: extensions.length,
    totalRingGroups: 2,
    totalTrunks: 1,
    totalRoutes: 3,
    totalAudios: 4,
  },
  extensions: extensions.map(({ extension, displayName }) => ({
    number: extension,
    name: displayName ?? "",
    tech: "pjsip",
    callerId: extension,
  })),
});

const telephonyGsm: Resource = (app) => {
  const path = "/telephony/gsm";
  app.get(`${path}/channels`, async (request) => held(administrator(request).company).chips);
  app.post<{ Body: GsmChannel }>(`${path}/channels`, async (request) => {
    const { chips } = held(administrator(request).company);
    // Id and channel number stand after the body and win over what was sent. With two chips held,
    // the new one is channel 3.
    chips.push({ ...request.body, id: nextId("gsmChannel"), channelNumber: chips.length + 1 });
    return {};
  });
  app.delete<{ Params: { id: string } }>(`${path}/channels/:id`, async (request) => {
    const state = held(administrator(request).company);
    // Writes a new array into the state, so it has to go through `state`; a `chips` variable alone
    // would change nothing. An unknown id removes nothing and gets the same answer.
    state.chips = state.chips.filter(({ id }) => id !== Number(request.params.id));
    return {};
  });
  app.post(`${path}/detect`, async (request) => {
    const { chips } = held(administrator(request).company);
    await new Promise((resolve) => setTimeout(resolve, 600));
    // A modem that a chip uses isn't offered again: with /dev/ttyUSB0 taken, /dev/ttyUSB3 is left.
    // A chip without settings blocks none.
    const used = chips.map(({ settings }) => settings?.devicePath);
    const devices = modems.filter(({ devicePath }) => !used.includes(devicePath));
    // The message comes only with a find; spreading false adds no field.
    return { devices, ...(devices.length > 0 && { message: "Varredura concluída." }) };
  });
  app.post<{ Body: { devicePath: string } }>(`${path}/diagnose`, async (request) => {
    // Called just for its check, as the reply needs nothing from the company.
    administrator(request);
    const atDiagnostics = [
      { command: "AT", response: "OK" },
      { command: "AT+CSQ", response: "+CSQ: 21,0\nOK" },
    ];
    return { devicePath: request.body.devicePath, provider: "chan_dongle", atDiagnostics };
  });
  for (const name of ["sms/send", "call/test", "restart"]) {
    app.post(`${path}/${name}`, async (request) => {
      administrator(request);
      return {};
    });
  }

  const migration = "/telephony/migration";
  // One source is listed even before the first analysis, with null in it.
  app.get(`${migration}/sources`, async (request) => [
    { lastAnalysis: held(administrator(request).company).analysis },
  ]);
  app.post<{ Body: { host: string } }>(`${migration}/freepbx/analyze`, async (request) => {
    const { company } = administrator(request);
    const { host } = request.body;
    if (!host) refuse(400, "Informe o servidor legado.");
    // Hosts with this prefix stand for the case without credentials. The return comes before the
    // state is touched, so an earlier analysis stays.
    if (host.startsWith("10.0.")) {
      return { status: "credentials_missing", message: `Sem credenciais para ler ${host}.` };
    }
    const state = held(company);
    // The company's own extensions serve as what was found on the old server.
    state.analysis = analyse(host, telephonyOf(company).extensions);
    return state.analysis;
  });
  app.post(`${migration}/freepbx/simulate`, async (request) => {
    const { company } = administrator(request);
    // Counts the extensions held now, not those of the last analysis, and stores nothing.
    const extensionsCount = telephonyOf(company).extensions.length;
    return { readyToImport: { extensionsCount, groupsCount: 2, routesCount: 3 } };
  });
  app.post<{ Body: { host: string } }>(`${migration}/freepbx/execute`, async (request) => {
    const { host } = request.body;
    // What has been taken over isn't found again.
    held(administrator(request).company).analysis = analyse(host, []);
    return { message: `Migração de ${host} concluída.` };
  });
};

export default telephonyGsm;
