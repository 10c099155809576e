import { afterEach, expect, test } from "vitest";
import { Language } from "../../core/texts/Language";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { buildDrillText } from "./buildDrillText";

const speak = (value: Language) => SettingsStore.dispatch({ type: "SetValue", payload: { key: "language", value } });
afterEach(() => speak(Language.English));

test.each([
  { text: "A augmented fourth up↑ from C", shown: "An augmented fourth up↑ from C" },
  { text: "A major third up↑ from A", shown: "A major third up↑ from A" },
  { text: "Spell a E major scale", shown: "Spell an E major scale" },
  { text: "Spell a Fm chord", shown: "Spell an Fm chord" },
  { text: "Spell a Fam chord", shown: "Spell a Fam chord" },
  { text: "(C major, starts with a A)", shown: "(C major, starts with an A)" },
  // Notes, not articles.
  { text: "What scale is\nA E F?", shown: "What scale is<br />A E F?" },
])("$text", ({ text, shown }) => {
  for (const language of [Language.English, Language.EnglishGB]) {
    speak(language);
    expect(buildDrillText(text)).toBe(shown);
  }
});

test("other languages have other articles", () => {
  speak(Language.Italian);
  expect(buildDrillText("a E")).toBe("a E");
});
