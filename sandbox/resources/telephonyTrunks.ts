import type { Resource } from "../server";
import { administrator } from "../session";

const trunks = [
  { id: 1, name: "Operadora principal", liveStatus: "online", maxChannels: 30 },
  { id: 2, name: "Operadora reserva", liveStatus: "offline", maxChannels: 10 },
  { id: 3, name: "Tronco da central antiga", liveStatus: "legacy" },
];

const telephonyTrunks: Resource = (app) => {
  /** Also how a screen learns whether somebody administers the telephony. */
  app.get("/telephony/trunks", async (request) => {
    administrator(request);
    return trunks;
  });
};

export default telephonyTrunks;
