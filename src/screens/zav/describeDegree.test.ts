import i18next from "i18next";
import { beforeAll, expect, test } from "vitest";
import drillTexts from "../../../assets/texts/en/drill.json";
import musicTexts from "../../../assets/texts/en/music_items.json";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { chordDegreeRecognition } from "../../drills/zav/chords/chordDegreeRecognition";
import { KeyChangeStep } from "../../drills/zav/chords/keyChange";
import { getTestConfigs } from "../../drills/zav/configsForTests";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { readNotes } from "../../music/pitch/notesForTests";
import { describeKeyChange } from "./describeDegree";

const texts = {
  "zav-strings_drill": { ...drillTexts.all, ...drillTexts.zav },
  "zav-strings_music_items": musicTexts.zav,
};
beforeAll(async () => {
  await i18next.init({ lng: "en", resources: { en: texts } });
});

const { Announcement, Name, Tonic, Dominant, TonicAgain, Ready } = KeyChangeStep;

test.each([
  { step: Tonic, tonics: "C#3", question: "The key is C[#] minor", answer: "Playing Im - …" },
  { step: Announcement, tonics: "C#3 E3", question: "Let’s change the key…", answer: "" },
  { step: Name, tonics: "C#3 E3", question: "The new key is E minor", answer: "…" },
  { step: Dominant, tonics: "C#3 E3", question: "The new key is E minor", answer: "Playing Im - V - …" },
  { step: TonicAgain, tonics: "C#3 E3", question: "The new key is E minor", answer: "Playing Im - V - Im" },
  { step: Ready, tonics: "C#3 E3", question: "The new key is E minor", answer: "Ready?" },
])("on the way to a key: $question $answer", ({ step, tonics, ...shown }) => {
  const config = getTestConfigs(ZAVDrillType.ChordDegreeRecognition).classic(3, 7, 4);
  const state = { ...chordDegreeRecognition.createState(config), tonics: readNotes(tonics) };
  expect(describeKeyChange(step, state, config, NoteNaming.English)).toEqual(shown);
});
