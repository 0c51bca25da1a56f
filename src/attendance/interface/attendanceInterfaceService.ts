/*
 * Reads and writes the attendance interface settings, at one path for the signed-in person and
 * another for the company. Personal answers pass through completeInterface before a caller gets
 * them, after a save as after a read; the company's policy is handed on as it came.
 */
import { api, body } from "../../core/http/api";
import {
  type AttendanceInterfaceState,
  type AttendancePolicy,
  type AttendancePreferences,
  completeInterface,
} from "./attendanceInterface";

const own = "/api/v1/me/attendance-interface";
const company = "/api/v1/company/attendance-interface";
/**
 * Spread into each request here, so a change of the timeout reaches reads and saves alike.
 */
const options = { timeout: 10_000 };

/** Where no former one is remembered, nothing is drawn before it is known. */
export const readInterface = () =>
  api
    .get<AttendanceInterfaceState>(own, { ...options, __unfollowed: true })
    .then(body)
    .then(completeInterface);

export const saveInterface = (preferences: AttendancePreferences) =>
  api.put<AttendanceInterfaceState>(own, preferences, options).then(body).then(completeInterface);

export const readPolicy = (signal?: AbortSignal) =>
  api.get<AttendancePolicy>(company, { ...options, signal }).then(body);

export const savePolicy = (policy: AttendancePolicy) =>
  api.put<AttendancePolicy>(company, policy, options).then(body);
