import { createStore, type StoreApi } from "zustand";
import { type AudioSettings, readAudioSettings } from "./audioSettings";
import { isNativeCallPlatform } from "./nativeCall";
import type { SipCall } from "./sipAgent";
import type { SoftphoneConfig, SoftphoneStatus } from "./softphoneConfig";

export interface AudioDevice {
  id: string;
  label: string;
}

/** What a call leaves behind when it is over: nothing. */
export const noCall = {
  /** The call that was placed or taken. */
  call: null as SipCall | null,
  /** Somebody calls, and nobody has answered yet. */
  invitation: null as SipCall | null,
  established: false,
  startedAt: null as number | null,
  muted: false,
  held: false,
  speaker: false,
  transferring: false,
  transferTarget: "",
};

export interface SoftphoneState extends Readonly<typeof noCall> {
  config: SoftphoneConfig | null;
  registered: boolean;
  status: SoftphoneStatus;
  lastError: string;
  number: string;
  dialing: boolean;
  open: boolean;
  view: "dialer" | "settings";
  audio: AudioSettings;
  inputs: AudioDevice[];
  outputs: AudioDevice[];
  detecting: boolean;
}

export type SoftphoneStore = StoreApi<SoftphoneState>;

export const createSoftphoneStore = (): SoftphoneStore =>
  createStore<SoftphoneState>()(() => ({
    ...noCall,
    config: null,
    registered: false,
    status: "desconectado",
    lastError: "",
    number: "",
    dialing: false,
    open: false,
    view: "dialer",
    audio: readAudioSettings(isNativeCallPlatform()),
    inputs: [],
    outputs: [],
    detecting: false,
  }));

/** Where the focus goes when somebody looks for the call that rings. */
export const answerButtonId = "softphone-answer";

export const hasCall = ({ call, invitation }: Pick<SoftphoneState, "call" | "invitation">): boolean =>
  call !== null || invitation !== null;

/** Who is on the other side. */
export function partyLabel({ call, invitation, number }: SoftphoneState): string {
  const remote = (invitation ?? call)?.remote;
  const digits = remote?.number || number;
  const name = remote?.name ?? "";
  if (name && digits && name !== digits) return `${name} · ${digits}`;
  return digits || name || "Número não informado";
}
