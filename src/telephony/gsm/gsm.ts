import { identified } from "../../core/data/records";
import { api, body, longWork, traceless } from "../../core/http/api";

type Text = string | null;

interface Modem {
  /** The port in which it is plugged. */
  devicePath?: Text;
  vendor?: Text;
  model?: Text;
  imei?: Text;
  iccid?: Text;
  technology?: Text;
  voiceCapable?: boolean | null;
  smsCapable?: boolean | null;
}

/** A chip that works as a line of the exchange. */
export interface GsmChannel {
  id: number;
  channelNumber?: number | null;
  carrier?: Text;
  phoneNumber?: Text;
  signalDbm?: number | null;
  status?: Text;
  settings?: Modem | null;
}

/** A modem that was found and isn't in use yet. */
export interface GsmDevice extends Modem {
  /** What is known of one that didn't tell its name. */
  note?: Text;
  carrier?: Text;
  signalDbm?: number | null;
  signalPercentage?: number | null;
  phoneNumber?: Text;
}

export interface AtDiagnosis {
  devicePath?: Text;
  provider?: Text;
  atDiagnostics?: { command: string; response: string }[];
}

const path = "/telephony/gsm";
const standardPort = "/dev/ttyUSB0";

export const portOf = (chip: GsmChannel | undefined): string => chip?.settings?.devicePath || standardPort;

/** What tells the registrations of found modems apart. */
export const portKey = ({ devicePath }: GsmDevice): string => `port ${devicePath}`;

export const chipTitle = ({ channelNumber, carrier }: GsmChannel, place: number): string =>
  `CHIP 0${channelNumber ?? place + 1} - ${carrier || "operadora não lida"}`;

/** From no signal (-113 dBm) to a full one (-51 dBm), as modems tell it. */
export const signalPercent = (dbm: number): number =>
  Math.round(Math.min(1, Math.max(0, (dbm + 113) / 62)) * 100);

export const listChips = (signal?: AbortSignal) =>
  api.get<GsmChannel[] | null>(`${path}/channels`, { signal }).then(({ data }) => identified(data));

export const detectModems = () =>
  api
    .post<{ devices?: GsmDevice[]; message?: string }>(`${path}/detect`, undefined, {
      ...traceless,
      ...longWork,
    })
    .then(body);

export function addChip(device: GsmDevice) {
  const { phoneNumber, carrier, signalDbm, devicePath, vendor, model, imei, iccid, technology } = device;
  const { voiceCapable, smsCapable } = device;
  return api.post(`${path}/channels`, {
    phoneNumber: phoneNumber || "",
    carrier: carrier || null,
    signalDbm: signalDbm ?? null,
    status: "idle",
    settings: { devicePath, vendor, model, imei, iccid, technology, voiceCapable, smsCapable },
  });
}

export const removeChip = (id: number) => api.delete(`${path}/channels/${id}`);

export const sendSms = (devicePath: string, to: string, text: string) =>
  api.post(`${path}/sms/send`, { devicePath, to, text });

export const callTest = (devicePath: string, destination: string) =>
  api.post(`${path}/call/test`, { devicePath, destination }, traceless);

export const restartModem = (devicePath: string) => api.post(`${path}/restart`, { devicePath }, longWork);

export const diagnoseModem = (devicePath: string, signal: AbortSignal) =>
  api.post<AtDiagnosis>(`${path}/diagnose`, { devicePath }, { ...traceless, ...longWork, signal }).then(body);
