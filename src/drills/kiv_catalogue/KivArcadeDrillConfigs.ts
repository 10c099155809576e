/*
 * Builds the configuration of an arcade drill from a table in which the material is kept as text,
 * in stages that join as the questions go on. A request looks up the entry by number, starts from
 * the default arcade configuration, applies tempo and length, and then adds the meters family by
 * family. The elements of a family are parsed once for its first meter and copied to the others.
 * Several drills share the same stages, so an edit to one list changes all of them.
 */
import type { KIVDrillType } from "../../core/KIVDrillType";
import { Fraction } from "../../music/rhythm/Fraction";
import { MixedMetersType } from "../../music/rhythm/MixedMetersType";
import type { MusicItem } from "../../music/rhythm/MusicItem";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { parseTimeSignature } from "../../music/rhythm/rhythmNotation";
import { Tuplet } from "../../music/rhythm/Tuplet";
import type { ArcadeDrill } from "../ArcadeDrill";
import { DrillConfig } from "../rhythm/DrillConfig";
import type { DrillRhythmElement } from "../rhythm/DrillRhythmElement";
import { isADictationDrill } from "../rhythm/rhythmDrillTypes";
import { parseElementList } from "./parseElementList";
import { applyQuestionShape, type QuestionShape } from "./QuestionShape";

/** Counted from the end of the question's sound. */
const dictationDeadlineMs = 28_000;

/** Lists of elements by the question from which they join in. */
type Stages = Readonly<Record<number, string>>;

/**
 * The number after × is the weight. Nothing here takes an element out again, so later stages thin
 * out the earlier ones: 8 has 12 of a total weight of 28 at question 1, but 12 of 101 from
 * question 42 on.
 */
const simple: Stages = {
  1: "1 ×2; 2. ×2; 2 ×4; 4 ×8; 8 ×12",
  5: "1r ×1; 2.r ×1; 2r ×1; 4r ×2",
  7: "8r ×2",
  9: "4. ×4; 4.r ×1",
  11: "3:2/8 8 8 8 ×3",
  15: "~ ×16",
  19: "16 ×12",
  23: "16r ×2",
  27: "8. ×6; 8.r ×1",
  29: "4.. 16 ×2; 2.. 8 ×2",
  31: "3:2/8 4 8 ×1; 3:2/8 8 4 ×1; 3:2/8 4r 8 ×1; 3:2/8 8r 4 ×1; 3:2/8 8r 8 8 ×1; 3:2/8 8 8r 8 ×1; 3:2/8 8 8 8r ×1",
  35: "3:2/4 4 4 4 ×1; 3:2/4 2 4 ×1; 3:2/4 4 2 ×1",
  39: "3:2/16 16 16 16 ×1; 6:4/16 16 16 16 16 16 16 ×2",
  42: "5:4/16 16 16 16 16 16 ×4",
};

/**
 * Leaves out the tuplets and brings eighths only at question 9, so it starts with a total weight
 * of 16 where the list above starts with 28.
 */
const twoVoiceSimple: Stages = {
  1: "1 ×2; 2. ×2; 2 ×4; 4 ×8",
  5: "1r ×1; 2.r ×1; 2r ×1; 4r ×2",
  9: "8 ×12; 8r ×2",
  13: "4. ×4; 4.r ×1",
  17: "~ ×10",
  19: "16 ×12",
  23: "16r ×2",
  27: "8. ×6; 8.r ×1",
  29: "4.. 16 ×2; 2.. 8 ×2",
};

/**
 * Also the base of the list below, so a change here reaches the drills in one voice and the mixed
 * ones too. An entry such as 8 8 8 is a single element of three items.
 */
const twoVoiceCompound: Stages = {
  1: "2. ×2; 4. ×8; 8 8 8 ×12",
  5: "4 ×8; 8 ×12",
  9: "2.r ×1; 4.r ×2; 2r ×1; 4r ×1",
  11: "8r ×2",
  15: "~ ×12",
  19: "16 16 ×8",
  23: "16 ×8",
};

const compound: Stages = { ...twoVoiceCompound, 27: "2:3/8 8 8 ×4; 2:3/8 8r 8 ×4" };

/** Time signatures that share their elements. */
interface MeterFamily {
  /**
   * Must not be empty: the first meter receives the parsed elements, and the others get theirs
   * from it.
   */
  readonly meters: readonly string[];
  readonly stages: Stages;
  /**
   * Delays the meters alone. The stages still count from the start of the drill, so a family that
   * joins at question 2 gets its stage 5 at question 5.
   */
  readonly startingQuestion?: number;
  /** The same rhythms, written in values half as long. */
  readonly isHalved?: boolean;
  /** Elements that a dictation never asks for but offers on its wheel. */
  readonly alsoOnWheel?: string;
}

/**
 * The first meter of the first family becomes the first of the drill, and the tempo counts its
 * beats, so the order of families matters.
 */
interface Entry extends QuestionShape {
  readonly families: readonly MeterFamily[];
}

/**
 * Serves 4/8 as well, where the stages are halved: a whole note becomes a half note and again
 * fills the bar.
 */
const inFour = (family: MeterFamily): Entry => ({ tempo: 56, bars: [1, 2], notes: [2, 12], families: [family] });

const inSixEight = (family: Omit<MeterFamily, "meters">): Entry => ({
  tempo: 48,
  bars: [2, 3],
  notes: [3, 11],
  families: [{ meters: ["6/8"], ...family }],
});

const inMixedMeters = (tempo: number, mixedMeters: MixedMetersType): Entry => ({
  tempo,
  bars: [1, 3],
  notes: [5, 12],
  mixedMeters,
  families: [
    { meters: ["4/4", "3/4", "2/4"], stages: simple },
    { meters: ["12/8", "9/8", "6/8"], stages: compound, startingQuestion: 2 },
  ],
});

/** By number. Each meter is read, written down, and read in two voices. */
const entries: Readonly<Record<number, Entry>> = {
  1: inFour({ meters: ["4/4"], stages: simple }),
  2: inFour({ meters: ["4/4"], stages: simple }),
  3: inFour({ meters: ["4/4"], stages: twoVoiceSimple }),
  4: inSixEight({ stages: compound }),
  5: inSixEight({ stages: compound, alsoOnWheel: "16r ×0" }),
  6: { ...inSixEight({ stages: twoVoiceCompound }), bars: [1, 3], notes: [5, 11] },
  7: inFour({ meters: ["4/8"], stages: simple, isHalved: true }),
  8: inFour({ meters: ["4/8"], stages: simple, isHalved: true }),
  9: inFour({ meters: ["4/8"], stages: twoVoiceSimple, isHalved: true }),
  10: inMixedMeters(56, MixedMetersType.EqualNoteDurations),
  11: inMixedMeters(60, MixedMetersType.EqualBeats),
};

export const KivArcadeDrillConfigs = {
  /** A new configuration, which the caller may change. Null for a number that Kivrel does not have. */
  getDrillConfig(drill: ArcadeDrill): DrillConfig | null {
    const entry = entries[drill.number];
    if (!entry) return null;
    // Entries 1 and 2 are the same; it is the type of the drill that makes one a dictation and the
    // other not.
    const type = drill.type as KIVDrillType;
    const config = DrillConfig.getDefaultArcadeConfig(type);
    applyQuestionShape(config, type, entry);
    // Other types keep the limit of the default configuration.
    if (isADictationDrill(type)) config.timeLimit = dictationDeadlineMs;
    for (const family of entry.families) {
      const timeSignatures = family.meters.map(parseTimeSignature);
      // Has to come before the loop, which copies from this first meter.
      config.setRhythmElements(timeSignatures[0]!, getElements(family));
      for (const timeSignature of timeSignatures) {
        config.addTimeSignature(timeSignature, family.startingQuestion);
        config.copyTimeSignatureRhythmElements(timeSignatures[0]!, timeSignature);
      }
    }
    return config;
  },
};

function getElements({ stages, isHalved, alsoOnWheel }: MeterFamily): DrillRhythmElement[] {
  // Integer keys come out in ascending order, whatever order the stages were written in, and
  // arrive as strings, hence the conversion.
  const elements = Object.entries(stages).flatMap(([question, list]) => parseElementList(list, Number(question)));
  if (isHalved) {
    for (const entry of elements) entry.rhythmElement = new RhythmElement(...entry.rhythmElement.elements.map(halve));
  }
  // Added after the halving, so these elements must be written in the values that the wheel is to
  // show.
  return alsoOnWheel ? [...elements, ...parseElementList(alsoOnWheel)] : elements;
}

/**
 * A tie, being neither tuplet nor note value, is returned as it is.
 */
function halve(item: MusicItem): MusicItem {
  // Doubling the value halves the length while the ratio stays: 3:2/16 becomes 3:2/32.
  if (item instanceof Tuplet) return Tuplet.get(item.noteValue.value * 2, item.firstNumber, item.secondNumber)!;
  if (!(item instanceof NoteValue)) return item;
  // The division changes the fraction in place, so it works on a copy and leaves that of the item
  // alone.
  const length = Fraction.clone(item.fraction);
  length.divide(2, 1);
  // Passing the type on keeps a rest a rest: 8.r becomes 16.r.
  return NoteValue.get(length, item.type);
}
