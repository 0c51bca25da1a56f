import { afterLeaving } from "../browser/afterLeaving";
import { readingsReleased } from "../realtime/heldReadings";
import axios, {
  AxiosError,
  AxiosHeaders,
  type AxiosResponse,
  type InternalAxiosRequestConfig,
} from "./axios";
import { backendBaseUrl } from "./backendUrl";
import { asFailure, isNotFound, isReading } from "./failure";
import { readStoredToken } from "./storedToken";
import { dropEmptyFields, tidyAnswer } from "./tidyAnswer";

declare module "axios" {
  interface AxiosRequestConfig {
    /** A failure of this request is not shown to the user. */
    __skipToast?: boolean;
    /**
     * Whether the request does no harm when it is sent again after its answer was lost. Without a word, what creates,
     * sends or deletes (POST, DELETE) does, and all else doesn't.
     */
    __repeatable?: boolean;
    /** When its answer was lost, there is nothing to look up, or its screen sees to that. */
    __traceless?: boolean;
    /** A DELETE that takes something back from outside: where the back end finds nothing, that isn't done. */
    __outward?: boolean;
    /** A reading that no events follow, and that doesn't wait for the realtime connection. */
    __unfollowed?: boolean;
    /** The token that was stored when the request was sent. */
    _authTokenSnapshot?: string;
    /** The request has already been sent again after a new token. */
    _retry?: boolean;
  }
  interface AxiosError {
    __skipToast?: boolean;
    __sessionEnded?: boolean;
  }
}

/**
 * The calls that make a session carry no stored token. A new one rides on the cookie alone, and without the header the
 * browser needn't ask the back end for leave first.
 */
const withoutToken = ["/auth/login", "/auth/refresh_token"];

export function addressesAny(url: string | undefined, paths: string[]): boolean {
  return paths.some((path) => url?.includes(path));
}

/** Every request ends: one without an answer would lock the dialog that waits for it. */
const timeout = 60_000;

/** The settings of a request for which the back end works long: it searches devices, asks an AI, writes a backup. */
export const longWork = { timeout: 300_000 } as const;

/** The settings of an export that comes as records. Files need no word, in either direction. */
export const untimed = { timeout: 0 } as const;

/** How long a file takes is up to the line. */
function giveFilesTime(config: InternalAxiosRequestConfig) {
  const sendsFile = config.data instanceof FormData || config.data instanceof Blob;
  const getsFile = ["blob", "arraybuffer", "stream"].includes(config.responseType ?? "");
  if (config.timeout === timeout && (sendsFile || getsFile)) config.timeout = 0;
  return config;
}

/** The back end, as the signed-in user. */
export const api = axios.create({ baseURL: backendBaseUrl, withCredentials: true, timeout });
api.interceptors.request.use(giveFilesTime);

api.interceptors.request.use((config) => {
  // Tokens and cookies are for the back end alone, also when a caller passes a whole address.
  if (!isBackendAddress(api.getUri(config))) {
    config.withCredentials = false;
    config.headers.delete("Authorization");
    config._authTokenSnapshot = "";
    return config;
  }
  const token = readStoredToken();
  config._authTokenSnapshot = token;
  if (token && !addressesAny(config.url, withoutToken)) {
    config.headers = AxiosHeaders.from(config.headers);
    config.headers.set("Authorization", `Bearer ${token}`);
  }
  return config;
});

// A blank that was pasted along with a name would keep it from being found.
api.interceptors.request.use((config) => {
  for (const name of ["searchParam", "search", "term"]) {
    const text: unknown = config.params?.[name];
    if (typeof text === "string") config.params = { ...config.params, [name]: text.trim() };
  }
  return config;
});

// Before the others, so that the token is the one that is stored by then.
api.interceptors.request.use(async (config) => {
  if (config.method === "get" && !config.__unfollowed) await readingsReleased();
  return config;
});

/** What a colleague has deleted meanwhile is deleted too. */
function isDeleted(failure: unknown): failure is AxiosError & { response: AxiosResponse } {
  const { config } = asFailure(failure);
  return isNotFound(failure) && config?.method === "delete" && !config.__outward;
}

/** The failure of a request for bytes comes as bytes too. */
async function readFailure(failure: unknown): Promise<AxiosResponse> {
  if (isDeleted(failure)) return failure.response;
  const answer = asFailure(failure).response;
  if (answer?.data instanceof Blob) {
    const text = await answer.data.text().catch(() => "");
    try {
      answer.data = JSON.parse(text);
    } catch {
      answer.data = text;
    }
  }
  if (!answer && isReading(failure)) return afterLeaving(failure);
  throw failure;
}

/**
 * What stands between here and the back end, such as a hotel's sign-in page, may answer in its place, and calls it a
 * success. Nobody has answered then, and nothing is known to be done.
 */
function refusePage(answer: AxiosResponse): AxiosResponse {
  const { data, config, request } = answer;
  if (typeof data !== "string" || !/^\s*</.test(data)) return answer;
  throw new AxiosError("Network Error", "ERR_NETWORK", config, request);
}

// Before whatever else reads answers and failures.
api.interceptors.response.use((answer) => {
  tidyAnswer(answer.data);
  return refusePage(answer);
}, readFailure);

/** The back end for whoever has no session: no cookies, no token, no second try. */
export const openApi = axios.create({ baseURL: backendBaseUrl, timeout });
openApi.interceptors.request.use(giveFilesTime);
openApi.interceptors.response.use(refusePage);

/** The settings of a POST or DELETE that does no harm when it is sent twice, such as a file in another's place. */
export const repeatable = { __repeatable: true } as const;

/**
 * The same for one after which nobody is sent to look: it leaves nothing behind, such as a test, a search, a preview or
 * an answer of the AI, or its screen sees to that itself.
 */
export const traceless = { ...repeatable, __traceless: true } as const;

/** The settings of a DELETE that takes something back from outside, such as a message from a customer's telephone. */
export const outward = { __outward: true } as const;

/** The body of a request that carries a file. */
export function formOf(fields: Record<string, string | Blob>): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  return form;
}

/** The body of an answer; shortens service functions. */
export function body<T>(answer: AxiosResponse<T>): T {
  return answer.data;
}

/** The same of an answer that is only shown, without its fields that are `null`. */
export const shownBody = <T>(answer: AxiosResponse<T>): T => dropEmptyFields(answer.data);

export function isBackendAddress(address: string): boolean {
  try {
    return new URL(address, backendBaseUrl).origin === new URL(backendBaseUrl).origin;
  } catch {
    return false;
  }
}
