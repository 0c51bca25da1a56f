/*
 * Hands every caller the same object, so its identity never changes.
 */
import { dateToClient, dateToDatabase, datetimeToClient } from "./dates";

const functions = { dateToClient, datetimeToClient, dateToDatabase };

export const useDate = () => functions;
