/*
 * Holds the rules of the drill in which a scale and its tonic are given and the user writes the
 * notes. drawQuestion leaves the pair in state.asked; the note count, the judging and the
 * correction each build the scale from it again, so the right notes are not kept anywhere. Until a
 * set share of the drill is reached, tonics are asked for as plain ones, and a pair listed as
 * awkward is drawn anew. getRightNotes stands beside the rules and merges the user's right notes
 * with corrected ones.
 */
import type { Note } from "../../../music/pitch/Note";
import type { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";
import { drawUntil } from "../../../core/utils/drawUntil";
import { hasReached } from "../questions/hasReached";
import { buildScale, countScale, getScalePhrase, type ScaleDrillState } from "../questions/scaleQuestion";
import { takeRoot } from "../questions/takeRoot";
import { spellPlainly } from "./spellPlainly";
import type { ScaleConfig } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";
import { createZAVDrillState } from "../ZAVDrillState";

interface ScaleSpellingDrillState extends ScaleDrillState {
  /** The tonics that are still to come. */
  readonly tonics: Note[];
}

const alteredTonicPercent = 40;

const { Major, NaturalMinor, HarmonicMinor, MelodicMinor, MajorPentatonic, MinorPentatonic, Blues } = ScaleType;
const { Lydian, Mixolydian, Phrygian, Locrian } = ScaleType;

/** Tonics on which a scale bristles with accidentals. Its notes are easier to write from the tonic's other name. */
const avoidedTonics: readonly { readonly scales: readonly ScaleType[]; readonly tonics: string }[] = [
  { scales: [Major, MajorPentatonic], tonics: "C# D# G# A#" },
  { scales: [NaturalMinor, HarmonicMinor, MelodicMinor, MinorPentatonic, Blues], tonics: "A# Db Gb Ab" },
  { scales: [Lydian], tonics: "C# D# F# G# A#" },
  { scales: [Mixolydian], tonics: "D# G# A# Gb" },
  { scales: [Phrygian], tonics: "Db Eb Gb Ab" },
  { scales: [Locrian], tonics: "Db Eb Gb Ab Bb" },
];

export const scaleSpelling: ZAVDrillRules<ScaleConfig, ScaleSpellingDrillState> = {
  // The list is made anew for each state, so two drills do not draw from the same supply of
  // tonics.
  createState: () => ({ ...createZAVDrillState(), tonics: [] }),

  drawQuestion(state, config, randomInt) {
    const { scales } = config;
    const startsPlain = !hasReached(alteredTonicPercent, state, config);
    // A refused pair is replaced as a whole, tonic and scale: C# is refused for Major but passes
    // for Locrian.
    state.asked = drawUntil(
      () => {
        const tonic = takeRoot(state.tonics, startsPlain, randomInt);
        const scale = scales[randomInt(scales.length)];
        // With an empty list of scales there is no pair at all, rather than one without a scale.
        return scale && { scale, tonic };
      },
      ({ scale, tonic }) => !isAvoided(scale, tonic),
    );
    return state.asked !== undefined;
  },

  // The octave is not counted: C major gives 7, although an eighth note that repeats the first is
  // accepted.
  getNumberOfNotes: ({ asked }) => (asked ? buildScale(asked).length : 0),

  isWrittenRight({ asked, answeredNotes }) {
    if (!asked) return false;
    const notes = buildScale(asked);
    // Who writes the octave too has written no wrong note.
    const hasOctave = answeredNotes.length > notes.length && answeredNotes.at(-1)!.equals(answeredNotes[0]!);
    // Only a surplus last note that equals the first is left out. C D E F G A B C is judged by its
    // first seven notes, C D E F G A B D by all eight. The slice is a copy, so the user's notes
    // stay as they were entered.
    return asked.scale.isACorrectEnharmonicSet(notes, hasOctave ? answeredNotes.slice(0, -1) : answeredNotes);
  },

  getAnswerPhrase: ({ asked }) => asked && getScalePhrase(asked),
  countAnswer: (state, _, isCorrect) => countScale(state, isCorrect),
};

/** The scale as it would have been right, with whatever of it was written right. */
export function getRightNotes({ asked, answeredNotes }: ScaleSpellingDrillState): Note[] {
  if (!asked) return [];
  const notes = buildScale(asked);
  return notes.map((note, place) => {
    const { scale } = asked;
    // The user may have written fewer notes than the scale has, so the place is looked up before
    // its note is judged.
    const isRight = place in answeredNotes && scale.isACorrectEnharmonicNoteAtIndex(notes, answeredNotes, place);
    if (isRight) return answeredNotes[place]!;
    // For the whole tone scale on Gb with F written last, the first five places return the user's
    // notes and the sixth becomes E.
    return scale.canBeRespelled(place) ? spellPlainly(note) : note;
  });
}

function isAvoided(scale: Scale, tonic: Note): boolean {
  // Whole names are compared after the split; a search in the text itself would find C within C#.
  const isIn = (names: string) => names.split(" ").includes(tonic.getName());
  // A scale type that is in no row, such as WholeTone, may stand on any tonic.
  return avoidedTonics.some(({ scales, tonics }) => scales.includes(scale.getType()) && isIn(tonics));
}
