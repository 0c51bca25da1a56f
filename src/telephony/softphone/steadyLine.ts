import { retryDelay } from "./sipAgent";

interface Options {
  /** Somebody talks, so a broken line is mended and nobody is told. */
  isNeeded: () => boolean;
  onBreak: () => void;
  onReturn: () => void;
}

/**
 * The WebSocket under the telephone, in the shape that its library asks for. While somebody talks, the library doesn't
 * learn that the line broke: what it sends meanwhile goes out as soon as the line is back, and the sound, which goes
 * another way, isn't touched.
 */
export function createSteadyLine(address: string, { isNeeded, onBreak, onReturn }: Options) {
  let socket: WebSocket | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** The library believes that the line stands. */
  let promised = false;
  let attempts = 0;
  let kept: string[] = [];

  const open = () => {
    let own: WebSocket;
    try {
      own = new WebSocket(address, "sip");
    } catch {
      queueMicrotask(() => line.ondisconnect(true));
      return;
    }
    own.binaryType = "arraybuffer";
    socket = own;
    own.onopen = () => {
      attempts = 0;
      if (!promised) {
        promised = true;
        line.onconnect();
        return;
      }
      // First it signs on again: the exchange may take a new call only then.
      onReturn();
      for (const text of kept) own.send(text);
      kept = [];
    };
    own.onmessage = ({ data }) => line.ondata(data);
    own.onclose = ({ code, reason }) => {
      if (socket !== own) return;
      socket = undefined;
      if (promised && isNeeded()) {
        attempts++;
        timer = setTimeout(open, retryDelay(attempts));
        if (attempts === 1) onBreak();
      } else {
        promised = false;
        line.ondisconnect(true, code, reason);
      }
    };
  };
  const isOpen = () => socket?.readyState === WebSocket.OPEN;
  const close = () => {
    clearTimeout(timer);
    const former = socket;
    socket = undefined;
    former?.close();
    kept = [];
    promised = false;
  };

  const line = {
    via_transport: address.startsWith("ws:") ? "WS" : "WSS",
    url: address,
    sip_uri: `sip:${new URL(address).host};transport=ws`,
    onconnect: () => {},
    ondisconnect: (_error: boolean, _code?: number, _reason?: string) => {},
    ondata: (_data: unknown) => {},
    connect: open,
    disconnect: close,
    send: (text: string | ArrayBufferLike | Blob | ArrayBufferView): boolean => {
      if (isOpen()) {
        socket?.send(text as string);
        return true;
      }
      if (!promised || !isNeeded()) return false;
      kept.push(String(text));
      return true;
    },
    isConnected: () => promised,
    isConnecting: () => !promised && socket !== undefined,
    isOpen,
    /** Nobody needs the broken line any more: the library learns of it. */
    giveUp: () => {
      if (!promised) return;
      close();
      line.ondisconnect(true);
    },
  };
  return line;
}
