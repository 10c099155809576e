import { clamp } from "../../../core/utils/numbers";
import { DrillMode } from "../../../core/DrillMode";
import type { Alteration } from "../../../music/pitch/Alteration";
import { Interval } from "../../../music/pitch/Interval";
import { Note } from "../../../music/pitch/Note";
import { NoteName } from "../../../music/pitch/NoteName";
import type { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";
import { ZAVDrillType } from "../../ZAVDrillType";
import { getSpeed } from "../arcadePace";
import { drawMelody } from "./drawMelody";
import { drawUntil } from "../../../core/utils/drawUntil";
import { getRandomNote } from "../questions/getRandomNote";
import { getTonicOctaves } from "../questions/getTonicOctaves";
import { countInterval } from "../questions/intervalQuestion";
import { isUsualTonic } from "./isUsualTonic";
import { spellPlainly } from "./spellPlainly";
import { getArcadeMelodyRules, type MelodyRules } from "../configs/melodyRules";
import { moveByOctaves } from "../questions/moveByOctaves";
import type { Phrase } from "../Phrase";
import { playableOctaves } from "../questions/playableOctaves";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { MelodicDictationConfig, OctaveRange } from "../ZAVDrillConfig";
import type { ZAVDrillRules } from "../ZAVDrillRules";
import { createZAVDrillState, type ZAVDrillState } from "../ZAVDrillState";

interface MelodicDictationDrillState extends ZAVDrillState {
  /** The melody of the open question, or of the last one. It begins with the tonic. */
  melody?: Phrase;
  /** The letter of the note that the user wants to hear once all is answered. */
  comparedLetter: NoteName;
}

const tonicRange = {
  usual: { octave1: 3, octave2: 4 },
  wide: { octave1: 3, octave2: 5 },
  widePercent: 70,
  wideArcadeQuestions: 30,
};

const chromaticIntervals = Interval.parseList("m2 M2 m3 M3 P4 A4 P5 m6 M6 m7 M7");

/** The blue note is a raised fourth as well as a lowered fifth. */
const blueNoteInterval = Interval.parse("A4");

/** Nobody can hear how their notes are written. */
const freelySpelledScales: ReadonlySet<ScaleType> = new Set([
  ScaleType.WholeTone,
  ScaleType.Diminished,
  ScaleType.DominantDiminished,
  ScaleType.AlteredDominant,
]);

export const melodicDictation: ZAVDrillRules<MelodicDictationConfig, MelodicDictationDrillState> = {
  createState: () => ({ ...createZAVDrillState(), comparedLetter: NoteName.C }),

  drawQuestion(state, config, randomInt) {
    const octaves = getTonicOctaves(tonicRange, state, config);
    const rules = getMelodyRules(state, config);
    const intervals = config.scale?.getIntervals() ?? chromaticIntervals;
    const speed = getSpeed(config, ZAVDrillType.MelodicDictation, state.stats.numberOfQuestions);
    const previousTonic = state.melody?.notes[0];

    const drawWithin = (range: OctaveRange) =>
      drawUntil(
        () => {
          const tonic = config.fixedRoot && previousTonic ? previousTonic : drawTonic(config, range, randomInt);
          const notes = tonic && drawMelody(tonic, intervals, rules, randomInt);
          return notes && { notes, speed };
        },
        ({ notes }) => config.fixedRoot || !previousTonic?.isEnharmonicallyEquivalentTo(notes[0]!),
      );
    // A given tonic at the very top of the instruments can leave a melody nowhere to go. It then lies an octave lower.
    state.melody = drawWithin(octaves) ?? drawWithin({ octave1: octaves.octave1 - 1, octave2: octaves.octave2 - 1 });
    return state.melody !== undefined;
  },

  getQuestionPhrase: ({ melody }) => melody,

  getNumberOfNotes: ({ melody }) => melody?.notes.length ?? 0,

  isWrittenRight(state, config) {
    const { melody, answeredNotes } = state;
    return (
      answeredNotes.length === melody?.notes.length &&
      answeredNotes.every((_, place) => isRightNote(state, config, place))
    );
  },

  countAnswer(state, config) {
    const notes = state.melody?.notes ?? [];
    for (const [place, note] of notes.slice(0, state.answeredNotes.length).entries()) {
      const previous = notes[place - 1];
      // A step from a note that was misheard says nothing of the interval.
      if (!previous || !isRightNote(state, config, place - 1)) continue;
      const interval = new Interval();
      const isDescending = Interval.getInterval(previous, note, interval);
      countInterval(state.items, interval, isRightNote(state, config, place), [isDescending ? "desc" : "asc"]);
    }
  },
};

/** Gives nothing for one on which the scale would have too many accidentals, unless the drill asks for it. */
function drawTonic(
  { scale, tonic }: MelodicDictationConfig,
  { octave1, octave2 }: OctaveRange,
  randomInt: RandomInt,
): Note | undefined {
  const note = getRandomNote(octave1, octave2, randomInt);
  if (tonic) return new Note(tonic.letter, tonic.alteration, note.getOctave());
  return !scale || isUsualTonic(note, scale) ? note : undefined;
}

/** Whether the note written at a place is that of the melody. */
function isRightNote(
  { melody, answeredNotes }: MelodicDictationDrillState,
  { scale }: MelodicDictationConfig,
  place: number,
): boolean {
  const note = melody?.notes[place];
  const answeredNote = answeredNotes[place];
  if (!note || !answeredNote) return false;
  return (
    answeredNote.equals(note) ||
    (canBeRespelled(note, melody.notes[0]!, scale) && answeredNote.isEnharmonicallyEquivalentTo(note))
  );
}

function canBeRespelled(note: Note, tonic: Note, scale?: Scale): boolean {
  if (!scale) return true;
  if (scale.getType() === ScaleType.Blues) return blueNoteInterval.addTo(tonic).equals(note);
  return freelySpelledScales.has(scale.getType());
}

/** The melody as it would have been right, with whatever of it was written right. */
export function getRightNotes(state: MelodicDictationDrillState, config: MelodicDictationConfig): Note[] {
  const notes = state.melody?.notes ?? [];
  return notes.map((note, place) => {
    if (isRightNote(state, config, place)) return state.answeredNotes[place]!;
    return canBeRespelled(note, notes[0]!, config.scale) ? spellPlainly(note) : note;
  });
}

/** The first half of a note to compare with the melody. Its accidental lets it sound. */
export function chooseComparedLetter(state: MelodicDictationDrillState, letter: NoteName): void {
  state.comparedLetter = letter;
}

/** A note by itself, near the tonic, for who wants to compare it with the melody. */
export function compareNote(
  { melody, comparedLetter }: MelodicDictationDrillState,
  alteration: Alteration,
): Phrase | undefined {
  const tonic = melody?.notes[0];
  if (!tonic) return undefined;
  const isBelow = comparedLetter < tonic.getNote();
  const note = new Note(comparedLetter, alteration, tonic.getOctave() + (isBelow ? 1 : 0));
  const octave = note.getSoundingOctave();
  const { octave1, octave2 } = playableOctaves;
  return { notes: [moveByOctaves(note, clamp(octave, octave1, octave2) - octave)], speed: 0 };
}

function getMelodyRules({ stats }: ZAVDrillState, config: MelodicDictationConfig): MelodyRules {
  if (config.drillMode !== DrillMode.Arcade) return config;
  return getArcadeMelodyRules(!config.scale, stats.numberOfQuestions, stats.numberOfCorrectQuestions);
}
