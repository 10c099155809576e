import de from "./de.json";
import enGB from "./en-GB.json";
import en from "./en.json";
import esES from "./es-ES.json";
import es from "./es.json";
import fr from "./fr.json";
import id from "./id.json";
import it from "./it.json";
import nb from "./nb.json";
import nl from "./nl.json";
import pl from "./pl.json";
import ptBR from "./pt-BR.json";
import ru from "./ru.json";
import uk from "./uk.json";

export type TextKey = keyof typeof en;
export type TextValues = Readonly<Record<string, string | number>>;

/** A regional language holds only what it words differently. */
const textsByLocale = {
  de,
  en,
  "en-GB": enGB,
  es,
  "es-ES": esES,
  fr,
  id,
  it,
  nb,
  nl,
  pl,
  "pt-BR": ptBR,
  ru,
  uk,
};

export type Locale = keyof typeof textsByLocale;

export const locales = Object.keys(textsByLocale) as readonly Locale[];

const listTexts = (locale: string): Partial<typeof en> => textsByLocale[locale as Locale] ?? {};

/** The words of the server's pages in one language. Where that is silent, its base language speaks, and then English. */
export class PageTexts {
  private readonly texts: typeof en;

  constructor(readonly locale: Locale) {
    this.texts = { ...en, ...listTexts(locale.split("-")[0]!), ...listTexts(locale) };
  }

  /** Plain text, with its placeholders filled. */
  get(key: TextKey, values: TextValues = {}): string {
    return this.texts[key].replace(/\{\$(\w+)\}/g, (placeholder, name: string) => String(values[name] ?? placeholder));
  }
}
