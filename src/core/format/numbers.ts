type NumberValue = number | string | null | undefined;

/** Whatever is no number counts as none. */
const numberOf = (value: NumberValue) => {
  const number = Number(value ?? 0);
  return Number.isFinite(number) ? number : 0;
};

/** A figure that the back end tells, also as a text, as databases count in texts; nothing where there is none. */
export function figureOf(value: unknown): number | undefined {
  const figure = typeof value === "string" ? Number.parseFloat(value) : value;
  return typeof figure === "number" && Number.isFinite(figure) ? figure : undefined;
}

const formats = new Map<string, Intl.NumberFormat>();

function write(value: NumberValue, options: Intl.NumberFormatOptions): string {
  const key = JSON.stringify(options);
  const format = formats.get(key) ?? new Intl.NumberFormat("pt-BR", { signDisplay: "negative", ...options });
  formats.set(key, format);
  return format.format(numberOf(value));
}

/** "1.234,50": always with so many places behind the comma. */
export const formatNumber = (value: NumberValue, decimals = 0): string =>
  write(value, { minimumFractionDigits: decimals, maximumFractionDigits: decimals });

/** "12.345", "1,5": with the places that it has. */
export const formatCount = (value: NumberValue): string => write(value, {});

/** "12,3%", "7%": with at most so many places. The value is in hundredths already. */
export const formatPercent = (value: NumberValue, decimals = 0): string =>
  `${write(value, { maximumFractionDigits: decimals })}%`;

/** "R$ 1.500,00" */
export const formatBrl = (value: NumberValue): string => write(value, { style: "currency", currency: "BRL" });
