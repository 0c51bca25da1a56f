import { asList } from "../../core/data/records";
import { formatDate, formatDayMonth, formatTime } from "../../core/format/dates";
import { formatBrl } from "../../core/format/numbers";
import type { IspTicketContext, OpenInvoice } from "../../isp/customerPanel/ispContext";

type Value = string | number | null | undefined;

/** A sum in reais; nothing for what is no sum. */
const sumText = (value: Value): string | undefined =>
  value === null || value === undefined || value === "" || !Number.isFinite(Number(value))
    ? undefined
    : formatBrl(value);

/** Providers' systems write days first; a day without a time is that day here. */
export function parseErpDate(text: string | null | undefined): Date | undefined {
  const [, day, month, year, rest = ""] =
    /^(\d{2})\/(\d{2})\/(\d{4})(?:[ T,]+(\d{2}:\d{2}(?::\d{2})?))?/.exec(text ?? "") ?? [];
  const iso = day ? `${year}-${month}-${day}T${rest || "00:00"}` : (text ?? "");
  const date = new Date(/^\d{4}-\d{2}-\d{2}$/.test(iso) ? `${iso}T00:00` : iso);
  return text && !Number.isNaN(date.getTime()) ? date : undefined;
}

const startOfDay = (date: Date) => new Date(date).setHours(0, 0, 0, 0);

/** "hoje 08:15", or the day with the time; what is no date stays as it is. */
export function lastAccessLabel(text: string | null | undefined, now = new Date()): string {
  const date = parseErpDate(text);
  if (!date) return text ?? "";
  const day = startOfDay(date) === startOfDay(now) ? "hoje" : formatDate(date);
  return `${day} ${formatTime(date)}`;
}

const inactive = /inativ|desativ|desabilit|inactive/;
const offline = /offline|desconect|\bdown\b/;
const online = /online|conectad|ativo|\bup\b/;

/** Whether the customer's line works, by the words of the provider's system; undefined while they don't say. */
export function isLineOnline(service: IspTicketContext["service"]): boolean | undefined {
  const status = (service?.serviceStatus || service?.pppoeStatus || "").toLowerCase();
  if (offline.test(status) || inactive.test(status)) return false;
  return online.test(status) || undefined;
}

/** The contract's status with the tone that it deserves. */
export function contractStatus(status: string | null | undefined) {
  if (!status) return undefined;
  const text = status.toLowerCase();
  const active = /ativ|active|habilit/.test(text) && !inactive.test(text);
  return {
    text: text.includes("active") && active ? "Ativo" : status,
    tone: active ? ("success" as const) : ("warning" as const),
  };
}

const isOverdue = ({ daysPastDue, dueDate, status }: OpenInvoice, today: number) =>
  Number(daysPastDue) > 0 ||
  (parseErpDate(dueDate)?.getTime() ?? today) < today ||
  /vencid|atras|overdue/i.test(status ?? "");

/** What the customer owes: what is late, and what comes next. */
export function financialFacts(context: IspTicketContext, now = new Date()) {
  const today = startOfDay(now);
  const { openInvoices, latestOpenInvoice, dueDay } = context.financial ?? {};
  const invoices = asList(openInvoices);
  const overdue = invoices.filter((invoice) => isOverdue(invoice, today));
  const next = invoices
    .flatMap(({ dueDate }) => parseErpDate(dueDate) ?? [])
    .filter((date) => date.getTime() >= today)
    .sort((a, b) => a.getTime() - b.getTime())[0];
  const told = latestOpenInvoice?.dueDate ?? invoices[0]?.dueDate;
  const dueText = () => {
    if (next) return formatDate(next);
    if (told) return formatDate(parseErpDate(told), told);
    return dueDay ? `Dia ${dueDay}` : undefined;
  };
  return {
    open: invoices.length,
    overdue: overdue.length,
    overdueSum: overdue.reduce((sum, { amount }) => sum + (Number(amount) || 0), 0),
    next,
    dueText: dueText(),
  };
}

/** The card's line on what is owed. */
export function financialText({ open, overdue, overdueSum, next }: ReturnType<typeof financialFacts>) {
  if (overdue > 0) {
    const sum = overdueSum ? ` · ${formatBrl(overdueSum)}` : "";
    return { late: true, text: `${overdue} boleto${overdue > 1 ? "s" : ""} em atraso${sum}` };
  }
  if (open === 0) return { late: false, text: "Sem faturas em aberto" };
  return { late: false, text: `Em dia${next ? ` · próximo vencimento ${formatDayMonth(next)}` : ""}` };
}

/** What the plan costs, under whichever name the provider's system has it. */
export const planValue = ({ contract }: IspTicketContext): string | undefined =>
  sumText(
    [contract?.value, contract?.amount, contract?.planValue, contract?.price].find(
      (value) => value !== null && value !== undefined && value !== "",
    ),
  );
