import { api, body } from "../../core/http/api";

const getVersion = () => api.get<{ version?: string }>("/version", { __skipToast: true }).then(body);
const operations = { getVersion };

/** The version of the client, as the menu shows it. */
export const useVersion = () => operations;
