import { formOf, openApi, traceless } from "../../core/http/api";
import { backendBaseUrl } from "../../core/http/backendUrl";

export const sendAddress = `${backendBaseUrl}/api/messages/send`;

/** The typed token alone speaks for the sender: no session and no cookies go along. */
const bearer = (token: string) => ({ ...traceless, headers: { Authorization: `Bearer ${token}` } });

export const sendTestTextMessage = (token: string, number: string, body: string) =>
  openApi.post(sendAddress, { number, body }, bearer(token));

export const sendTestMediaMessage = (token: string, number: string, file: File) =>
  openApi.post(sendAddress, formOf({ number, body: file.name, medias: file }), bearer(token));
