import { nativeShell } from "../../core/browser/phoneShell";

type CallAction = "answer" | "decline";

interface ListenerHandle {
  remove: () => unknown;
}

/** The phone's own side of a call: its incoming-call display, its call service, its loudspeaker. */
interface VeloraCall {
  ensurePermissions: () => Promise<unknown>;
  startService: (options: { extension: string }) => Promise<unknown>;
  stopService: () => Promise<unknown>;
  showIncoming: (options: { from: string }) => Promise<unknown>;
  clearIncoming: () => Promise<unknown>;
  audioMode: (options: { active: boolean; speaker: boolean }) => Promise<unknown>;
  addListener: (
    event: "callAction",
    handler: (event: { action: CallAction }) => void,
  ) => Promise<ListenerHandle> | ListenerHandle;
}

let lookedUp: { plugin: VeloraCall | undefined } | undefined;

/** The plugin, once the phone app has it. The first answer holds as long as the page. */
export function getCallPlugin(): VeloraCall | undefined {
  if (!lookedUp) {
    try {
      lookedUp = { plugin: nativeShell()?.registerPlugin?.("VeloraCall") as VeloraCall | undefined };
    } catch {
      lookedUp = { plugin: undefined };
    }
  }
  return lookedUp.plugin;
}

export const isNativeCallPlatform = (): boolean => Boolean(getCallPlugin());

/** A call goes on without the phone's help, so what fails there is nobody's concern. */
async function tell(command: (plugin: VeloraCall) => Promise<unknown>): Promise<void> {
  const plugin = getCallPlugin();
  if (!plugin) return;
  try {
    await command(plugin);
  } catch {
    // See above.
  }
}

export const ensureCallPermissions = () => tell((plugin) => plugin.ensurePermissions());

export const startCallService = (extension?: string | number | null) =>
  tell((plugin) => plugin.startService({ extension: String(extension ?? "") }));

export const stopCallService = () => tell((plugin) => plugin.stopService());

export const showIncomingCall = (from?: string | null) =>
  tell((plugin) => plugin.showIncoming({ from: from || "Número desconhecido" }));

export const clearIncomingCall = () => tell((plugin) => plugin.clearIncoming());

export const setCallAudioMode = (active: boolean, speaker = false) =>
  tell((plugin) => plugin.audioMode({ active, speaker }));

/** Follows what the user presses on the phone's incoming-call display. Answers how to stop. */
export function onCallAction(handler: (action: CallAction) => void): () => void {
  let stopped = false;
  let handle: ListenerHandle | undefined;
  void tell(async (plugin) => {
    handle = await plugin.addListener("callAction", ({ action }) => {
      if (!stopped) handler(action);
    });
    // The handle may arrive after nobody listens any more.
    if (stopped) await handle.remove();
  });
  return () => {
    if (stopped) return;
    stopped = true;
    void tell(async () => handle?.remove());
  };
}
