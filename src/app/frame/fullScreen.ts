import { paths } from "../../core/routes/paths";

const views = [
  "em-atendimento",
  "conversas",
  "aguardando",
  "automacao",
  "falhas",
  "grupos",
  "mais",
  "arquivadas",
  "transmissao",
];
const attendance = new RegExp(`^/atendimento(/(${views.join("|")})(/[^/]+)?)?/?$`);
const tickets = /^\/tickets(\/[^/]+)?\/?$/;

/** The attendance takes the whole window: menu and app bar leave it to the conversations. */
export const isFullScreen = (path: string): boolean => attendance.test(path) || tickets.test(path);

/** Whether the conversations stand there, with the sound controls in their bar. The learning page has neither. */
export const isAttendance = (path: string): boolean =>
  isFullScreen(path) && path.replace(/\/$/, "") !== paths.attendanceLearning;
