import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { buildStringForDisplay } from "../../../core/texts/displayMarkup";
import { getTexts } from "../../../core/texts/getTexts";
import type { TextKey } from "../../../core/texts/TextKey";
import type { ClassicPlace } from "../../../drills/classicNumbering";
import { findNewNotes } from "../../../drills/yosk/configs/classicDrills";
import { reciteNoteNames } from "../../../drills/yosk/noteNamings";
import { substituteDynamicNoteNames } from "../../../drills/yosk/substituteDynamicNoteNames";
import { topLine } from "../../../music/noteStaff/engrave";
import type { SmallStaffConfig } from "../../../music/noteStaff/layoutSmallStaff";
import { getStaffHeight } from "../../../music/noteStaff/measureNoteStaff";
import { Clef } from "../../../music/pitch/Clef";
import { KeySignature } from "../../../music/pitch/KeySignature";
import { writeWithinSentence } from "../../../music/pitch/spellForReader";
import type { Demonstration, ExampleStaff, PageItem } from "./ExampleStaff";

// What the pages of the reading tutorials show, in the user's own note names.

const { TrebleClef, BassClef, AltoClef, SopranoClef } = Clef;
const { getString, formatString } = getTexts(AppId.YOSK);
const staffSpacing = 15;
const getSettings = () => SettingsStore.getState()[AppId.YOSK];

const say = (key: TextKey<"wizards">) =>
  buildStringForDisplay(substituteDynamicNoteNames(getString(key, "wizards"), getSettings().noteNames));

function staff(config: SmallStaffConfig, height = 122, width = 244): ExampleStaff {
  const { noteNames: language, noteValues } = getSettings();
  return { width, height, config: { forcedStaffSpacing: staffSpacing, language, noteValues, ...config } };
}

/** A staff on which named notes arrive, a second after the user. */
function demonstrate(
  config: SmallStaffConfig,
  notes: Partial<Demonstration> & { positions: number[] },
  height?: number,
) {
  const named = { ...config, displayNoteNames: true, numberOfDisplayableNotes: notes.positions.length };
  return { ...staff(named, height), demonstration: { startMs: 1000, gapMs: 1000, ...notes } };
}

export function introduceStaff(): PageItem[] {
  const bare = { lowestNote: 0, highestNote: 0 };
  return [
    say("wizard_drill_1_1_1_2_a"),
    [staff(bare, 92)],
    say("wizard_drill_1_1_1_2_b"),
    [staff({ ...bare, notes: [0, 3, 8] }, 92)],
    say("wizard_drill_1_1_1_2_c"),
  ];
}

export function introduceClefs(): PageItem[] {
  return [
    say("wizard_drill_1_1_1_3_a"),
    [TrebleClef, BassClef, AltoClef].map((clef) => staff({ clef, centered: true }, 122, 80)),
    say("wizard_drill_1_1_1_3_b"),
    [demonstrate({ clef: TrebleClef }, { positions: [2] })],
  ];
}

export function introduceNoteNames(): PageItem[] {
  const { noteNames } = getSettings();
  const names = reciteNoteNames(noteNames);
  const asWord = (name: string) => writeWithinSentence(name, noteNames);
  const config = { clef: TrebleClef, forcedStaffSpacing: 10, forcedNoteSpacing: 36 };
  return [
    `${say("wizard_drill_1_1_1_4_a")}\n<b>${names.join("\u2003")}</b>`,
    formatString("wizard_drill_1_1_1_4_b", "wizards", {
      last_note: asWord(names.at(-1)!),
      first_note: asWord(names[0]!),
    }),
    say("wizard_drill_1_1_1_4_c"),
    [demonstrate(config, { positions: [2, 3, 4, 5, 6], gapMs: 500 }, 82)],
    say("wizard_drill_1_1_1_4_d"),
    [demonstrate(config, { positions: [2, 1, 0, -1, -2], startMs: 5000, gapMs: 500 }, 82)],
  ];
}

type ClefWord = "alto" | "baritone" | "bass" | "mezzo_soprano" | "soprano" | "tenor";

/** `name` is the clef's word in the keys of its texts, and `position` that of the note which it fixes. */
export function introduceClef(clef: Clef, name: ClefWord, position: number): PageItem[] {
  const hangsBelow = clef === SopranoClef;
  return [
    say(`wizard_${name}_clef_1_a`),
    [staff({ clef, centered: true, highestNote: 0, lowestNote: hangsBelow ? 2 : 0 }, hangsBelow ? 122 : 92, 80)],
    say(`wizard_${name}_clef_1_b`),
    say(`wizard_${name}_clef_1_c`),
    [demonstrate({ clef }, { positions: [position] })],
  ];
}

export function introduceKeySignatures(): PageItem[] {
  return [
    say("wizard_key_signatures_1_a"),
    say("wizard_key_signatures_1_b"),
    [staff({ clef: TrebleClef, keySignature: KeySignature.DMajor })],
    say("wizard_key_signatures_1_c"),
  ];
}

/** The one or two notes that are new in a classic drill. */
export function introduceNotes(place: ClassicPlace): PageItem[] {
  const { clef, positions } = findNewNotes(place);
  const range = {
    lowestNote: Math.max(2, -Math.min(...positions)),
    highestNote: Math.max(2, Math.max(...positions) - topLine),
  };
  return [
    say(positions.length === 2 ? "wizard_note_introduction_two" : "wizard_note_introduction_one"),
    [demonstrate({ clef, ...range }, { positions }, getStaffHeight(range, staffSpacing))],
  ];
}
