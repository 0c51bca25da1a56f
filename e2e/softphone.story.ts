/*
 * Puts calls through the telephone in the page, with one or two pages as extensions and the
 * sandbox as the exchange that rings them or drops their lines. The helpers find the telephone by
 * its role and press its buttons, while link gives a person an extension. Sound is measured inside
 * the page: rememberSound has to run before the page loads, so that loudness can later add up what
 * arrived. Much here is about timing and focus: a click or key meant for one thing must not land
 * on a button that has just taken its place.
 */
import type { Page } from "@playwright/test";
import { another, expect, openAs, readAs, type StoryCompany, sandbox, test, toast } from "./support/story";

const phone = (page: Page) => page.getByRole("dialog", { name: "Telefone" });
/**
 * A string matches any part of a button's name, so "Ligar" also fits "Desligar". The expectations
 * after hanging up therefore add exact: true.
 */
const press = (page: Page, name: string | RegExp) => phone(page).getByRole("button", { name }).click();

/** Whether a click reaches this button of the telephone as soon as it stands there. */
const isReached = (page: Page, name: string) =>
  page.evaluate(async (text) => {
    // Runs inside the page and looks once per frame, so it catches the button in the first moments
    // after it appears. Asking from the test would take a round trip each time and could come too
    // late.
    for (;;) {
      const buttons = document.querySelectorAll("[aria-label=Telefone] button");
      const button = [...buttons].find(({ textContent }) => textContent === text);
      // A button that isn't there gives undefined, and one that isn't laid out gives zero. Both
      // count as not yet standing there, and the loop goes on.
      const { x, y } = button?.getBoundingClientRect() ?? {};
      // Asks what a click 20 pixels in from the top left corner would hit. contains also accepts a
      // text or icon inside the button. The answer is false if something lies above the button or
      // if it takes no pointer events.
      if (x && y) return button?.contains(document.elementFromPoint(x + 20, y + 20));
      await new Promise(requestAnimationFrame);
    }
  }, name);

/** Gives somebody an extension, as an administrator does. */
async function link(company: StoryCompany, name: string, number: string) {
  const daniel = company.person("Daniel");
  const list = await readAs<{ id: number; extension: string }[]>(daniel, "/telephony/extensions");
  // Tests know an extension by its number, but the link is made by id. The number has to be in the
  // company's list, or the id stays undefined.
  const telephonyExtensionId = list.find(({ extension }) => extension === number)?.id;
  const permissions = { ligar: true, atender: true, transferir: true };
  const body = { userId: company.person(name).id, telephonyExtensionId, isPrimary: true, permissions };
  await sandbox("POST", "/telephony/user-extensions", body, daniel);
}

/** Remembers the connections over which the page hears others. */
const rememberSound = (page: Page) =>
  page.addInitScript(() => {
    // An init script runs in each new document before the page's own scripts, so the telephone
    // finds the replaced class when it makes its first connection. It runs in the browser and can
    // use nothing from this module. A reload starts with an empty list.
    const heard: RTCPeerConnection[] = [];
    const Original = window.RTCPeerConnection;
    Object.assign(window, {
      heard,
      RTCPeerConnection: class extends Original {
        /**
         * Each connection works as before, as the class merely extends the browser's own. It is
         * noted in the list as soon as it is made.
         */
        constructor(...given: ConstructorParameters<typeof Original>) {
          super(...given);
          heard.push(this);
        }
      },
    });
  });

/** How loud the other side was in all. */
const loudness = (page: Page) =>
  page.evaluate(async () => {
    const { heard } = window as unknown as { heard: RTCPeerConnection[] };
    let energy = 0;
    // Goes through the former connections too, since a call may move to a new one after its line
    // broke. Inbound streams are what this page hears, and what it sends is left out. The energy
    // adds up over time, so two readings show whether sound arrived in between.
    for (const connection of heard) {
      for (const stats of (await connection.getStats()).values()) {
        if (stats.type === "inbound-rtp") energy += stats.totalAudioEnergy ?? 0;
      }
    }
    return energy;
  });

test("two agents talk through their browsers, and a broken line doesn't end the call", async ({
  page,
  browser,
  company,
}) => {
  await rememberSound(page);
  await openAs(page, company.person("Carla"), "/tags");
  const ana = await another(browser, company.person("Ana"), "/contacts");
  await ana.getByRole("button", { name: "Abrir telefone" }).click();
  await expect(phone(ana)).toContainText("Nenhum ramal vinculado");
  // Linked while the telephone is open: it has to go from no extension to online without a reload.
  await link(company, "Ana", "1001");
  await expect(phone(ana)).toContainText("Ramal 1001 — Online");

  // What can't be dialled is taken out, so "ramal 1003" leaves 1003.
  await phone(ana).getByLabel("Numero").fill("ramal 1003");
  await expect(phone(ana).getByLabel("Numero")).toHaveValue("1003");
  await press(ana, "Ligar");
  await expect(phone(page)).toContainText("Ana Souza · 1001");
  await press(page, "Atender");
  await expect(phone(ana)).toContainText("Em chamada");
  await expect(phone(page)).toContainText("Em chamada");
  // Polled because the first sound arrives some time after both sides show the call.
  await expect.poll(() => loudness(page)).toBeGreaterThan(0);

  // Whoever types beside a call goes on there, whatever they press in the telephone.
  const typed = ana.getByRole("main").getByRole("searchbox");
  await typed.focus();
  await press(ana, "Mudo");
  // The blanks matter. If the press had moved the focus to "Mudo", a blank would press that button
  // again and switch the sound back on, which the check of aria-pressed below would show.
  await ana.keyboard.type("a b ");
  await expect(typed).toHaveValue("a b ");
  await expect(phone(ana).getByRole("button", { name: "Mudo" })).toHaveAttribute("aria-pressed", "true");
  await press(ana, "Mudo");

  await press(ana, "Espera");
  await expect(phone(ana)).toContainText("Em espera");
  await press(ana, "Retomar");
  await expect(phone(ana)).toContainText("Em chamada");

  // Typed as fast as somebody who knows the number by heart.
  const digits = "12345678909";
  // Listens at the audio sender of the newest connection. tonechange fires when a tone begins, and
  // once more with an empty text at the end, which adds nothing when the tones are joined.
  await page.evaluate(() => {
    const { heard } = window as unknown as { heard: RTCPeerConnection[] };
    const tones: string[] = [];
    Object.assign(window, { tones });
    const sender = heard
      .at(-1)
      ?.getSenders()
      .find(({ track }) => track?.kind === "audio");
    sender?.dtmf?.addEventListener("tonechange", ({ tone }) => tones.push(tone));
  });
  // dispatchEvent fires the click without moving a mouse or waiting, so eleven digits arrive
  // faster than their tones can be played. A new call of insertDTMF replaces what is still
  // waiting, so the page has to keep the digits in line itself for them to come out complete and
  // in order.
  for (const digit of digits) {
    await phone(page).getByRole("button", { name: digit, exact: true }).dispatchEvent("click");
  }
  await expect
    .poll(() => page.evaluate(() => (window as unknown as { tones: string[] }).tones.join("")))
    .toBe(digits);

  await sandbox("POST", "/sandbox/calls/drop", { companyId: company.id, seconds: 1 });
  const before = await loudness(page);
  // There is no event to wait for, since a page that noticed nothing would show "Em chamada" just
  // the same. So a fixed time passes, and the grown loudness is the proof that sound still
  // arrives.
  await ana.waitForTimeout(8000);
  await expect(phone(page)).toContainText("Em chamada");
  expect(await loudness(page)).toBeGreaterThan(before);
  // The other side is heard of again over the new line.
  await press(ana, "Espera");
  await expect(phone(ana)).toContainText("Em espera");
  await press(ana, "Retomar");
  await expect(phone(ana)).toContainText("Em chamada");

  // Reached by the keyboard, which leaves the telephone open.
  const search = page.getByRole("main").getByRole("searchbox");
  await search.focus();
  await sandbox("POST", "/sandbox/calls/drop", { companyId: company.id, seconds: 3 });
  // Started before the hang-up and awaited after it. The watch has to be running when "Ligar"
  // appears on the other side, or the first moments would be missed.
  const reached = isReached(page, "Ligar");
  // The second half of a double click calls nobody again, though "Ligar" lies there by then.
  await press(ana, "Desligar");
  // Nor does who hangs up at the same moment on the other side.
  expect(await reached).toBe(false);
  await expect(phone(ana).getByRole("button", { name: "Ligar", exact: true })).toBeEnabled();
  // The mouse hasn't moved since "Desligar" was pressed, so this second half of the double click
  // falls on whatever lies there now.
  await ana.mouse.down({ clickCount: 2 });
  await ana.mouse.up({ clickCount: 2 });
  // Nor does what is typed next, also where no field was left for it.
  await ana.keyboard.type("c");
  await expect(typed).toHaveValue("a b c");
  await ana.keyboard.press("Enter");
  // No new call may have started from the click, the letter or Enter, so the other side has to be
  // back at dialling instead of ringing.
  await expect(phone(page).getByRole("button", { name: "Ligar", exact: true })).toBeVisible();
  // This page was never clicked, so the end of the call must not have taken the focus from its
  // search field.
  await expect(search).toBeFocused();
  await expect(phone(page)).toContainText("Ramal 1003 — Online");
  await expect(phone(ana)).toContainText("Ramal 1001 — Online");

  // Whoever dials with the mouse calls with Enter, wherever they were typing before.
  await expect(typed).toBeFocused();
  // The number is still 1003 from the first call: one digit off leaves 100, and the 3 makes it
  // 1003 again. Although the search field had the focus before, Enter now belongs to the
  // telephone.
  await press(ana, "Apagar digito");
  await press(ana, "3");
  await ana.keyboard.press("Enter");
  await expect(phone(page)).toContainText("Ana Souza · 1001");
  await press(page, "Atender");
  await expect(phone(ana)).toContainText("Em chamada");
  // Nor do digits for the call land there.
  await typed.focus();
  // One digit comes by mouse and one by keyboard. Even the typed one must go to the call and leave
  // the search field at "a b c".
  await press(ana, "7");
  await ana.keyboard.type("7");
  await expect(typed).toHaveValue("a b c");
  await ana.context().close();
});

test("a customer is transferred to a colleague, and refusals are told", async ({
  page,
  browser,
  company,
}) => {
  await link(company, "Ana", "1001");
  await openAs(page, company.person("Carla"), "/tags");
  const ana = await another(browser, company.person("Ana"), "/tags");
  // The dialog this opens isn't closed during the call. One that held the focus to itself would
  // swallow what is typed into the telephone below.
  await page.getByRole("button", { name: "Nova Tag" }).click();
  await expect(ana.getByRole("button", { name: "Abrir telefone" })).toBeVisible();
  const call = { companyId: company.id, extension: "1003", number: "5511987650000", name: "Marta" };
  // The extension rings once its telephone has registered, which may take a moment. The call is
  // therefore placed again until the exchange says that it rings.
  await expect.poll(() => sandbox("POST", "/sandbox/calls", call)).toEqual({ rings: true });
  await expect(phone(page)).toContainText("Marta · 5511987650000");
  await press(page, "Atender");
  await expect(phone(page)).toContainText("Em chamada");
  await press(page, "Espera");
  await expect(phone(page)).toContainText("Em espera");
  await press(page, "Retomar");
  await expect(phone(page)).toContainText("Em chamada");
  await press(page, "Transferir");
  // The open dialog leaves the keyboard to the telephone.
  await phone(page).getByLabel("Ramal ou numero").click();
  // Real key presses, because they go wherever the focus is. fill would write into the field
  // directly and miss a focus that the dialog had taken back.
  await page.keyboard.type("1999", { delay: 60 });
  await expect(phone(page).getByLabel("Ramal ou numero")).toHaveValue("1999");
  await press(page, "OK");
  await expect(toast(page, "O PABX recusou a transferencia.")).toBeVisible();
  await expect(phone(page)).toContainText("Em chamada");
  await phone(page).getByLabel("Ramal ou numero").fill("1001");
  // Nor does the exchange hear of it while the line is away, or later on.
  await expect(toast(page, "O PABX recusou a transferencia.")).toBeHidden();
  await sandbox("POST", "/sandbox/calls/drop", { companyId: company.id, seconds: 3 });
  await press(page, "OK");
  await expect(toast(page, "O PABX recusou a transferencia.")).toBeVisible();
  // Polled until the line is back. The next call that 1001 shows has to be this one, which tells
  // that the transfer pressed during the break didn't arrive late.
  await expect
    .poll(() => sandbox("POST", "/sandbox/calls", { ...call, extension: "1001", name: "Rui" }))
    .toEqual({ rings: true });
  await expect(phone(ana)).toContainText("Rui");
  await press(ana, "Recusar");
  await expect(phone(page)).toContainText("Em chamada");
  // The number 1001 is still in the field, so the same button now succeeds where it failed during
  // the break.
  await press(page, "OK");
  await expect(toast(page, "Chamada transferida para 1001.")).toBeVisible();
  await expect(phone(ana)).toContainText("5511987650000");
  await press(ana, "Recusar");

  await phone(page).getByLabel("Numero").fill("1132140486");
  await press(page, "Ligar");
  await expect(toast(page, /^PABX recusou a chamada \(486 Busy Here\)/)).toBeVisible();
  // What the exchange doesn't take directly it calls back for.
  await phone(page).getByLabel("Numero").fill("1132140488");
  await press(page, "Ligar");
  await expect(toast(page, /^Ramal atendido automaticamente/)).toBeVisible();
  await expect(phone(page)).toContainText("Em chamada");
  await press(page, "Desligar");
  await ana.context().close();
});

test("a reloaded page takes the place of its former registration, and a call that it had is over", async ({
  page,
  browser,
  company,
}) => {
  // Told to the exchange before either page opens, so that both registrations already fall under
  // these settings.
  await sandbox("POST", "/sandbox/calls/exchange", { companyId: company.id, oneDevice: true, startsFor: 4 });
  await link(company, "Ana", "1001");
  await openAs(page, company.person("Carla"), "/tags");
  const ana = await another(browser, company.person("Ana"), "/tags");
  // Both have to be online before anybody dials. as const keeps each pair as a page and a text, so
  // that desk is known to be a page inside the loop.
  for (const [desk, extension] of [
    [page, "1003"],
    [ana, "1001"],
  ] as const) {
    await desk.getByRole("button", { name: "Abrir telefone" }).click();
    await expect(phone(desk)).toContainText(`Ramal ${extension} — Online`);
  }
  await phone(ana).getByLabel("Numero").fill("1003");
  await press(ana, "Ligar");
  await press(page, "Atender");
  await expect(phone(ana)).toContainText("Em chamada");
  // A page in a call may ask before it is left. Once a listener is there, the dialog waits for its
  // answer, so it has to accept for the reload to go on.
  page.on("dialog", (dialog) => void dialog.accept());
  await page.reload();
  // The call ends with the page that had it, and the other side has five seconds to notice.
  await expect(phone(ana)).toContainText("Ramal 1001 — Online", { timeout: 5000 });
  await page.getByRole("button", { name: "Abrir telefone" }).click();
  await expect(phone(page)).toContainText("Ramal 1003 — Online");
  await ana.context().close();
});

test("on a phone, neither hurried taps nor the way back lose a call that rings, or the page behind it", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 800 });
  await openAs(page, company.person("Carla"), "/contacts");
  // A second address puts /contacts behind this one in the history, so that going back has
  // somewhere to lead.
  await page.goto("/tags");
  const call = { companyId: company.id, extension: "1003", number: "5511987650000", name: "Marta" };
  // Begun before the call is placed, so that the button is watched from the first frame in which
  // it stands there.
  const reached = isReached(page, "Atender");
  await expect.poll(() => sandbox("POST", "/sandbox/calls", call)).toEqual({ rings: true });
  // It may still be meant for the keyboard that lay there.
  expect(await reached).toBe(false);
  await expect(phone(page)).toContainText("Marta");
  // Twice, because the first way back could use up whatever holds the page in place, and the
  // second would then leave it.
  for (const _back of [1, 2]) {
    await page.evaluate(() => history.back());
    // The page would have changed by then.
    await page.waitForTimeout(300);
    await expect(phone(page)).toContainText("Marta");
    await expect(page).toHaveURL(/\/tags$/);
  }
  await press(page, "Recusar");
  await expect(phone(page)).toBeHidden();
  // With the call gone, a single step has to lead to /contacts: holding the page during the
  // ringing must leave no extra step in the history.
  await page.evaluate(() => history.back());
  await expect(page).toHaveURL(/\/contacts$/);

  await expect.poll(() => sandbox("POST", "/sandbox/calls", call)).toEqual({ rings: true });
  // While the microphone takes its time, a second press counts as the first: "Desligar" comes to lie there.
  await page.evaluate(() => {
    const devices = navigator.mediaDevices;
    const open = devices.getUserMedia.bind(devices);
    devices.getUserMedia = async (wanted) => {
      await new Promise<void>((resolve) => Object.assign(window, { letOpen: resolve }));
      return open(wanted);
    };
  });
  await press(page, "Atender");
  await expect(phone(page).getByRole("button", { name: "Atender" })).toHaveAttribute("data-busy");
  await page.evaluate(() => (window as unknown as { letOpen: () => void }).letOpen());
  await expect(phone(page)).toContainText("Em chamada");
});

test("whoever has two tabs open answers a call in one, and no other rings on", async ({ page, company }) => {
  await openAs(page, company.person("Carla"), "/tags");
  // A page in the same context shares the session, so both tabs belong to the same person and the
  // same extension.
  const second = await page.context().newPage();
  await second.goto("/contacts");
  const tabs = [page, second];
  for (const tab of tabs) {
    await tab.getByRole("button", { name: "Abrir telefone" }).click();
    await expect(phone(tab)).toContainText("Ramal 1003 — Online");
  }
  // Places the call once, without polling, which works because both tabs have been seen online
  // before.
  const ring = async (name: string, number: string) => {
    await sandbox("POST", "/sandbox/calls", { companyId: company.id, extension: "1003", number, name });
  };
  const endsIn = (tab: Page) => expect(phone(tab).getByRole("button", { name: "Ligar" })).toBeVisible();
  await ring("Marta", "5511987650000");
  for (const tab of tabs) await expect(phone(tab)).toContainText("Marta");
  await press(page, "Recusar");
  // Refusing in one tab has to stop the ringing in the other as well.
  for (const tab of tabs) await endsIn(tab);

  await ring("Paulo", "5511987650001");
  await press(second, "Atender");
  await expect(phone(second)).toContainText("Em chamada");
  await endsIn(page);
  await ring("Rita", "5511987650002");
  // A ring that must not come can't be waited for, so it gets a second in which it could show
  // itself. The tab without a call stays quiet because the person is already talking in the other.
  await page.waitForTimeout(1000);
  await endsIn(page);
  await expect(phone(second)).toContainText("Paulo");
});
