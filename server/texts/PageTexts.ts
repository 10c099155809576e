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
  "es-ES": { ...es, ...esES },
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

/** The words of the server's pages in one language, and in English wherever that language is silent. */
export class PageTexts {
  constructor(readonly locale: Locale) {}

  /** Plain text, with its placeholders filled. */
  get(key: TextKey, values: TextValues = {}): string {
    const own: Partial<typeof en> = textsByLocale[this.locale];
    return (own[key] ?? en[key]).replace(/\{\$(\w+)\}/g, (placeholder, name: string) =>
      String(values[name] ?? placeholder),
    );
  }
}
