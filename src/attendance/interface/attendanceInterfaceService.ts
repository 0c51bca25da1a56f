import { api, body } from "../../core/http/api";
import {
  type AttendanceInterfaceState,
  type AttendancePolicy,
  type AttendancePreferences,
  defaultAttendanceInterfaceState,
} from "./attendanceInterface";

const own = "/api/v1/me/attendance-interface";
const company = "/api/v1/company/attendance-interface";
const options = { timeout: 10_000 };

/** Every attendance screen is drawn by this record, so what it lacks is as usual; without preferences it is none. */
function complete(answer: AttendanceInterfaceState): AttendanceInterfaceState {
  const usual = defaultAttendanceInterfaceState;
  const { pinnedActions } = answer.preferences;
  return {
    ...usual,
    ...answer,
    preferences: {
      ...usual.preferences,
      ...answer.preferences,
      pinnedActions: Array.isArray(pinnedActions) ? pinnedActions : usual.preferences.pinnedActions,
    },
  };
}

/** Nothing is drawn before it is known. */
export const readInterface = () =>
  api
    .get<AttendanceInterfaceState>(own, { ...options, __unfollowed: true })
    .then(body)
    .then(complete);

export const saveInterface = (preferences: AttendancePreferences) =>
  api.put<AttendanceInterfaceState>(own, preferences, options).then(body).then(complete);

export const readPolicy = (signal?: AbortSignal) =>
  api.get<AttendancePolicy>(company, { ...options, signal }).then(body);

export const savePolicy = (policy: AttendancePolicy) =>
  api.put<AttendancePolicy>(company, policy, options).then(body);
