import { openApi, repeatable } from "../../core/http/api";
import { backendBaseUrl } from "../../core/http/backendUrl";

export const sendAddress = `${backendBaseUrl}/api/messages/send`;

/** The typed token alone speaks for the sender: no session and no cookies go along. */
const bearer = (token: string) => ({ ...repeatable, headers: { Authorization: `Bearer ${token}` } });

export const sendTestTextMessage = (token: string, number: string, body: string) =>
  openApi.post(sendAddress, { number, body }, bearer(token));

export function sendTestMediaMessage(token: string, number: string, file: File) {
  const form = new FormData();
  form.append("number", number);
  form.append("body", file.name);
  form.append("medias", file);
  return openApi.post(sendAddress, form, bearer(token));
}
