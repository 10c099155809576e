import { getMissingTexts, locales, namespaces, readTextSourcesIn } from "./texts";

const read = readTextSourcesIn("assets/texts");
for (const locale of locales) {
  const missing = namespaces.map((namespace) => ({ namespace, texts: getMissingTexts(read, locale, namespace) }));
  const count = missing.reduce((sum, { texts }) => sum + texts.length, 0);
  console.log(count === 0 ? `${locale}: complete` : `${locale}: ${count} texts to translate`);
  for (const { namespace, texts } of missing) {
    if (texts.length > 0) console.log(`  ${namespace}.json: ${texts.join(", ")}`);
  }
}
