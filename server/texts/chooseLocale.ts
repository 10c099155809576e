import { locales, type Locale } from "./PageTexts";

/** Spanish without a country is that of Spain, as in the suite; Norwegian has more than one tag. */
const localesByTag = new Map<string, Locale>([
  ...locales.map((locale) => [locale.toLowerCase(), locale] as const),
  ["es", "es-ES"],
  ["no", "nb"],
]);

/** The language that a browser likes best among ours, by its Accept-Language header: "de-AT,de;q=0.9,en;q=0.8". */
export function chooseLocale(acceptLanguage = ""): Locale {
  const wishes = acceptLanguage.split(",").map((wish) => {
    const [tag = "", weight = "1"] = wish.toLowerCase().replaceAll(/\s/g, "").split(";q=");
    return { locale: findLocale(tag), weight: Number(weight) };
  });
  const possible = wishes.filter(({ locale, weight }) => locale && weight > 0);
  return possible.toSorted((one, other) => other.weight - one.weight)[0]?.locale ?? "en";
}

function findLocale(tag: string): Locale | undefined {
  return localesByTag.get(tag) ?? locales.find((locale) => tag.startsWith(`${locale}-`));
}
