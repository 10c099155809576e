import { AppUtils } from "../../core/AppUtils";
import { languages } from "../../core/texts/Language";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { nlToBr } from "../../core/utils/texts";

/** Makes markup of a text that may hold names of notes, chords and scales. */
export function buildDrillText(text: string): string {
  const { language } = SettingsStore.getState().general;
  const isEnglish = languages[language].code.startsWith("en");
  return AppUtils.buildStringForDisplay(nlToBr(isEnglish ? correctArticles(text) : text));
}

/** The texts do not know what is put into them: "A augmented fourth", "Spell a E major scale". */
function correctArticles(text: string): string {
  // Sung names begin with a consonant, even "Fa".
  return text.replace(/^A (?=augmented)/, "An ").replace(/\ba (?=[AEH]|F(?!a))/g, "an ");
}
