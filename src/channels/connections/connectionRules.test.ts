import { expect, test } from "vitest";
import {
  cardStatusStyles,
  officialChannelCardStatus,
  sessionCardStatus,
  widgetCardStatus,
} from "./cardStatus";
import { isChannelAdmin } from "./channelCatalogue";
import { formatConnectionDate, formatConnectionNumber, formatPairingCode } from "./connectionFormats";
import { connectionProviderLabel, isOfficialConnection, isQrConnection } from "./connectionProvider";

test.each([
  [sessionCardStatus("connected"), "Online"],
  [sessionCardStatus("qrcode"), "Aguardando QR"],
  [sessionCardStatus("PAIRING"), "Conectando"],
  [sessionCardStatus("TIMEOUT"), "Desconectado"],
  [sessionCardStatus(null), "Desconectado"],
  [officialChannelCardStatus({ status: "connected" }), "Online"],
  [officialChannelCardStatus({ status: "error" }), "Com erro"],
  [officialChannelCardStatus({ status: "pending" }), "Desconectado"],
  [widgetCardStatus({ status: "active" }), "Publicado"],
  [widgetCardStatus({}), "Inativo"],
])("the state %s reads %s", (status, label) => {
  expect(cardStatusStyles[status].label).toBe(label);
});

test.each([
  ["Meta", "Meta Cloud API", true, false],
  ["WHATSAPP_CLOUD_API", "Meta Cloud API", true, false],
  ["Evolution-API", "Evolution API", false, false],
  ["constructor", "Baileys QR", false, true],
  ["", "Baileys QR", false, true],
  [undefined, "Baileys QR", false, true],
])("the provider %s is %s", (provider, label, official, paired) => {
  expect(connectionProviderLabel(provider)).toBe(label);
  expect([isOfficialConnection({ provider }), isQrConnection({ provider })]).toEqual([official, paired]);
});

test.each([
  [formatConnectionNumber("5511955550000"), "+55 (11) 95555-0000"],
  [formatConnectionNumber("55 11 3555-0000"), "+55 (11) 3555-0000"],
  [formatConnectionNumber("(11) 95555-0000"), "(11) 95555-0000"],
  [formatConnectionNumber(null), ""],
  [formatPairingCode("ab-c d12345"), "abcd-1234-5"],
  [formatPairingCode("--"), ""],
  [formatConnectionDate(""), "Sem registro"],
  [formatConnectionDate("agora"), "Sem registro"],
])("%s reads %s", (written, text) => {
  expect(written).toBe(text);
});

test.each([
  [{ profile: "admin" }, true],
  [{ profile: "user", superAdmin: true }, true],
  [{ profile: "company_admin" }, false],
  [undefined, false],
])("%j looks after all channels: %s", (user, does) => {
  expect(isChannelAdmin(user)).toBe(does);
});
