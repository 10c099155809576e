import i18next from "i18next";

/** In the language of the texts that the number stands among. */
const format = (value: number, options: Intl.NumberFormatOptions) =>
  value.toLocaleString(i18next.language ?? "en", { useGrouping: false, ...options });

const withPlaces = (places: number) => ({ minimumFractionDigits: places, maximumFractionDigits: places });

/** English writes a unit right behind the number. Other languages want a blank there, which their short form leaves out. */
function formatInUnit(value: number, unit: string, options: Intl.NumberFormatOptions = {}): string {
  const text = format(value, { style: "unit", unit, unitDisplay: "narrow", ...options });
  return (i18next.language ?? "en").startsWith("en") ? text : text.replace(/(?<=\d)\s?(?=\p{L})/u, "\u00a0");
}

/** Writes a number with exactly as many decimals as asked for: 2 becomes 2.0, or 2,0. */
export function localizedRoundToPlaces(value: number, places: number): string {
  return format(value, withPlaces(places));
}

/** Writes a number with the decimals that it has. */
export function formatFraction(value: number): string {
  return format(value, {});
}

/** "12,500", or "12.500". */
export function formatGrouped(value: number): string {
  return format(value, { useGrouping: undefined });
}

/** "50%", or "50 %". */
export function formatPercent(percent: number): string {
  return format(percent / 100, { style: "percent" });
}

/** "2.415s", or "2,415 с". */
export function formatSeconds(seconds: number, places: number): string {
  return formatInUnit(seconds, "second", withPlaces(places));
}

export function formatMilliseconds(milliseconds: number): string {
  return formatInUnit(milliseconds, "millisecond");
}
