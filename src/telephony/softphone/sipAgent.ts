/*
 * What the softphone asks of the program that speaks with the exchange. `jsSipAgent.ts` does it with a library;
 * tests do it with a few lines.
 */

export interface SipRefusal {
  code: number;
  reason: string;
}

export interface SipCall {
  readonly incoming: boolean;
  readonly remote: { name: string; number: string };
  readonly state: "waiting" | "established" | "ended";
  /** Tells when the call is taken, and once when it is over; why it was refused, if the other side refused it. */
  follow: (listener: (state: "established" | "ended", refusal?: SipRefusal) => void) => void;
  /** Takes an incoming call. */
  answer: (microphone: MediaStream) => void;
  /** Ends it, whatever its state; an incoming one is refused, with this code if there is one. */
  hangUp: (code?: number) => void;
  /** Resolves when the exchange has agreed; the call goes on in any case. */
  hold: (on: boolean) => Promise<void>;
  /** Resolves when the exchange has taken it on; `onFailed` hears when nothing came of it after all. */
  transfer: (number: string, onFailed: (refusal: SipRefusal) => void) => Promise<void>;
  /** Whether the tone could be sent. */
  sendKey: (key: string) => boolean;
  mute: (on: boolean) => void;
  remoteTracks: () => MediaStreamTrack[];
}

export interface SipAgent {
  /** Resolves with the exchange's final yes. Fails with `LostLine` when nobody answered. */
  register: () => Promise<void>;
  unregister: () => Promise<void>;
  /** Ends everything at once, and says nothing of it. */
  stop: () => void;
  call: (number: string, microphone: MediaStream) => SipCall;
}

export interface SipAgentOptions {
  uri: string;
  webSocketUrl: string;
  username: string;
  ha1?: string;
  password?: string;
  displayName: string;
  /** Where dialled numbers live. */
  domain: string;
  /** Asked for each call: the servers, or their passwords, may be new since the telephone signed on. */
  peerConnection: () => RTCConfiguration;
  onIncoming: (call: SipCall) => void;
  /** The line or the registration is gone. While somebody talks it is mended quietly, and told only afterwards. */
  onLost: (reason: string) => void;
}

export type OpenSipAgent = (options: SipAgentOptions) => Promise<SipAgent>;

/** Nobody could be reached, which another attempt may mend. */
export class LostLine extends Error {}

/** How long to wait before the next attempt, in ms: 2, 4, 6, 8 and then 10 s. */
export const retryDelay = (attempt: number): number => Math.min(2000 * attempt, 10_000);
