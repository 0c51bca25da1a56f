/*
 * Fixes by tables of examples how a contact's telephone, its printed number and its display name
 * come out. The telephone is bare digits, or empty where there is none, while the printed line may
 * still show an address that is no telephone.
 */
import { expect, test } from "vitest";
import {
  contactDisplayName,
  contactDisplayNumber,
  contactPhoneNumber,
  formatPhoneWithCountry,
} from "./contactDisplay";

const whatsapp = "@s.whatsapp.net";
const nobody = "Contato sem identificação";

// A row holds a description, the contact, the expected digits and the expected line. A visitor's
// eleven digits, 11900000001, gain 55 in front, whereas the twelve of 351900000001 stay as they
// are. 5511900000001 is printed with brackets and a dash, but with a digit more, as in
// 55119000000012, the number is printed plain.
test.each([
  ["a number", { number: "5511900000001" }, "5511900000001", "+55 (11) 90000-0001"],
  ["a number of eight digits", { number: "551130000001" }, "551130000001", "+55 (11) 3000-0001"],
  ["another country's", { number: "351900000001" }, "351900000001", "351900000001"],
  ["too long for Brazil", { number: "55119000000012" }, "55119000000012", "55119000000012"],
  [
    "an address with a device",
    { number: `5511900000001:7${whatsapp}` },
    "5511900000001",
    "+55 (11) 90000-0001",
  ],
  ["a group", { number: "1203630001@g.us", isGroup: true }, "", "1203630001@g.us"],
  ["a group's address alone", { number: "1203630001@g.us" }, "", "1203630001@g.us"],
  ["a hidden identity", { number: "77001@LID" }, "", "77001@LID"],
  ["an identity in the number's place", { number: "77001", lid: "77001@lid" }, "", "77001"],
  ["an identity without a number", { number: "", lid: "77001@lid" }, "", ""],
  ["a visitor with a telephone", { number: "webchat:11900000001:9" }, "5511900000001", "+55 (11) 90000-0001"],
  ["a visitor with a whole number", { number: "webchat:351900000001:9" }, "351900000001", "351900000001"],
  ["a visitor without one", { number: "webchat:abc:9" }, "", "Visitante do site"],
  ["nobody", undefined, "", ""],
])("the telephone of %s", (_what, contact, phone, line) => {
  // Compared as a pair, so that a failing row shows both results at once.
  expect([contactPhoneNumber(contact), contactDisplayNumber(contact)]).toEqual([phone, line]);
});

// A person's name gives way when it is the placeholder or has the same digits as the number, as
// "+55 11 90000-0001" has beside 5511900000001. "4000-0002" has other digits and stays.
test.each([
  ["the name", { name: " Maria ", pushName: "Mari" }, "Maria"],
  ["the own name behind a placeholder", { name: nobody, pushName: "Mari" }, "Mari"],
  [
    "the number when the name only repeats it",
    { name: "+55 11 90000-0001", number: "5511900000001" },
    "+55 (11) 90000-0001",
  ],
  ["another number as a name", { name: "4000-0002", number: "5511900000001" }, "4000-0002"],
  ["a group's name whatever it is", { name: "2024-1", number: "20241@g.us", isGroup: true }, "2024-1"],
  ["no address", { name: `5511900000001${whatsapp}`, number: "77001@lid" }, nobody],
  ["something for nobody", null, nobody],
])("shows %s", (_what, contact, name) => {
  expect(contactDisplayName(contact)).toBe(name);
});

test("a formatted number stays as it is", () => {
  // Formatting twice has to give the same as formatting once, so a second plus sign or 55 must not
  // appear.
  expect(formatPhoneWithCountry("+55 (11) 90000-0001")).toBe("+55 (11) 90000-0001");
});
