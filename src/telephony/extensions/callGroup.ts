/** Extensions that ring together. */
export interface CallGroup {
  id: number;
  name: string;
  code: string;
  strategy: string;
  /** Seconds; also a text, as it was typed. */
  ringTimeout: number | string;
  telephonyConnectionId?: number | string | null;
}

/** A waiting line of the exchange, which is another thing than the queues of the attendance. */
export interface PbxQueue {
  id: number;
  name: string;
  number: string;
  strategy: string;
  timeout: number | string;
  telephonyConnectionId?: number | string | null;
}
