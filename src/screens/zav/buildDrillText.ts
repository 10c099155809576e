import { languages } from "../../core/texts/Language";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { buildStringForDisplay } from "../../core/texts/displayMarkup";
import { nlToBr } from "../../core/utils/texts";

/** Makes markup of a text that may hold names of notes, chords and scales. */
export function buildDrillText(text: string): string {
  const { language } = SettingsStore.getState().general;
  const isEnglish = languages[language].code.startsWith("en");
  return buildStringForDisplay(nlToBr(isEnglish ? correctArticles(text) : text));
}

/** The texts do not know what is put into them: "A augmented fourth", "Spell a E major scale". */
function correctArticles(text: string): string {
  // Sung names begin with a consonant, even "Fa".
  return text.replace(/^A (?=augmented)/, "An ").replace(/\ba (?=[AEH]|F(?!a))/g, "an ");
}
