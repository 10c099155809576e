import { checkLanguage } from "./checkLanguage";
import { listWrittenLocales, locales } from "./texts";

/** `npm run texts` checks every language, `npm run texts -- de pl` only those. */
const named = process.argv.slice(2);
for (const locale of named.length > 0 ? named : new Set([...locales, ...listWrittenLocales()])) {
  const faults = listFaults(locale);
  console.log(faults.length === 0 ? `${locale}: complete` : [`${locale}:`, ...faults].join("\n  "));
  if (faults.length > 0) process.exitCode = 1;
}

function listFaults(locale: string): string[] {
  if (!locales.includes(locale))
    return [`is none of the languages in src/core/texts/Language.ts: ${locales.join(", ")}`];
  try {
    return checkLanguage(locale);
  } catch (error) {
    return [(error as Error).message];
  }
}
