import type { NoteValuesOption } from "../../core/choices/NoteValuesOption";
import { DrillMode, isCustomDrillMode } from "../../core/DrillMode";
import type { RandomInt } from "../../core/utils/RandomInt";
import { NoteReadingDrillDataHelper } from "../../music/noteStaff/NoteReadingDrillDataHelper";
import { Clef } from "../../music/pitch/Clef";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import { IntervalNumber } from "../../music/pitch/IntervalNumber";
import { KeySignature } from "../../music/pitch/KeySignature";
import type { Note } from "../../music/pitch/Note";
import { fixedNoteValues, ReadingNoteValue } from "../../music/pitch/ReadingNoteValue";
import { randomFirstClef, randomFirstKeySignature } from "../custom/randomFirst";
import { applyKeySignature } from "./applyKeySignature";
import { getMinimumSpeed, getTimeoutValue } from "./configs/arcadeDrills";
import type { Difficulty, NoteReadingDrillConfig, NotesBeforeAChange } from "./configs/NoteReadingDrillConfig";
import { isTooLowToHear } from "./getHeardNote";

/** As many as the staff shows. */
export const notesAhead = 10;

const { WholeNote, HalfNote, QuarterNote } = ReadingNoteValue;
const randomValues = [QuarterNote, QuarterNote, QuarterNote, QuarterNote, HalfNote, HalfNote, WholeNote];

/** The notes of a run so far, and the clef and key in which it is being written, well ahead of the cursor. */
export interface NoteSeries {
  readonly notes: NoteReadingDrillDataHelper;
  clef: Clef;
  /** The notes since the last change. */
  clefNoteCount: number;
  keySignature: KeySignature;
  keySignatureNoteCount: number;
}

export function startSeries(config: NoteReadingDrillConfig, random: RandomInt): NoteSeries {
  const { firstClef, firstKeySignature } = config;
  const keySignatures = config.availableKeySignatures.slice(0, config.getDifficulty(1).numberOfKeySignatures);
  return {
    notes: new NoteReadingDrillDataHelper(),
    clef: firstClef === randomFirstClef ? drawOne(config.availableClefs, Clef.TrebleClef, random) : firstClef,
    clefNoteCount: 0,
    keySignature:
      firstKeySignature === randomFirstKeySignature
        ? drawOne(keySignatures, KeySignature.CMajor, random)
        : firstKeySignature,
    keySignatureNoteCount: 0,
  };
}

/** Writes on until the staff is full or the drill complete. Every clef of the drill has to have a note. */
export function continueSeries(
  series: NoteSeries,
  config: NoteReadingDrillConfig,
  noteValues: NoteValuesOption,
  random: RandomInt,
): void {
  const { notes } = series;
  const limit = Math.min(notes.getCursorPosition() + notesAhead, config.totalNumberOfQuestions || Infinity);
  for (let index = notes.getNumberOfAddedNotes(); index < limit; index++) {
    const difficulty = config.getDifficulty(index + 1);
    changeWhatIsDue(series, config, difficulty, random);
    const value = fixedNoteValues[noteValues] ?? drawOne(randomValues, QuarterNote, random);
    const { clef, keySignature } = series;
    const candidates = rankCandidates(series, config, difficulty, random);
    const fresh = candidates.find(
      (note) => !notes.isRepeat(note, clef, keySignature, config.allowSameNoteThanPreviousOne),
    );
    // A note that comes too often is better than none.
    const added = notes.addDrillNote({ note: fresh ?? candidates[0]!, value, clef, keySignature });
    series.clefNoteCount++;
    series.keySignatureNoteCount++;

    if (index === 0) {
      added.isAClefChange = !config.startsWithAFixedClef;
      added.isAKeySignatureChange = !config.startsWithAFixedKeySignature && keySignature !== KeySignature.CMajor;
    }
    if (config.drillMode === DrillMode.Arcade) {
      // The pace is always one note ahead of the count.
      added.arcadeMinimumSpeed = getMinimumSpeed(index + 2);
      added.arcadeTimeoutMs = getTimeoutValue(index + 2);
    }
  }
}

function changeWhatIsDue(
  series: NoteSeries,
  config: NoteReadingDrillConfig,
  difficulty: Difficulty,
  random: RandomInt,
): void {
  const isDue = (count: number, [minimum, maximum]: NotesBeforeAChange) =>
    count >= minimum && (count >= maximum || random(maximum - minimum + 1) === 0);
  const drawAnother = <Item>(items: readonly Item[], present: Item) =>
    drawOne(
      items.filter((item) => item !== present),
      present,
      random,
    );

  // A clef with a single note could only repeat it.
  const isClefUsedUp = series.clefNoteCount > 0 && config.availableNotes.get(series.clef)!.length === 1;
  if (config.multipleClefs && (isClefUsedUp || isDue(series.clefNoteCount, difficulty.notesBeforeClefChange))) {
    series.clef = drawAnother(config.availableClefs, series.clef);
    series.clefNoteCount = 0;
  }
  if (config.multipleKeySignatures && isDue(series.keySignatureNoteCount, difficulty.notesBeforeKeySignatureChange)) {
    const inPlay = config.availableKeySignatures.slice(0, difficulty.numberOfKeySignatures);
    series.keySignature = drawAnother(inPlay, series.keySignature);
    series.keySignatureNoteCount = 0;
  }
}

/** Lists the notes that could come next, the first choice first. Those that are too far away come as a last resort. */
function rankCandidates(
  { notes, clef, clefNoteCount, keySignature }: NoteSeries,
  config: NoteReadingDrillConfig,
  difficulty: Difficulty,
  random: RandomInt,
): Note[] {
  // Custom drills say themselves what is to be done about a note that cannot be played.
  const isPossible = (note: Note) =>
    isCustomDrillMode(config.drillMode) || !isTooLowToHear(applyKeySignature(note, keySignature));
  const pool = shuffle(config.availableNotes.get(clef)!.slice(0, difficulty.numberOfNotes).filter(isPossible), random);
  const previous = notes.getDrillNoteAt(notes.getNumberOfAddedNotes() - 1)?.note;
  if (!previous) return pool;

  const getSteps = (note: Note) =>
    ClefPositions.getPositionOfNote(clef, note) - ClefPositions.getPositionOfNote(clef, previous);
  const isSecondForced = clefNoteCount > 0 && random(100) < difficulty.percentageOfForcedSeconds;
  const directions = isSecondForced ? shuffle([1, -1], random) : [];
  const neighbours = directions.flatMap((direction) => pool.filter((note) => getSteps(note) === direction));
  const widest: number = config.maxIntervalNumber === IntervalNumber.Unison ? Infinity : config.maxIntervalNumber;
  return [...neighbours, ...pool.filter((note) => Math.abs(getSteps(note)) <= widest), ...pool];
}

function drawOne<Item>(items: readonly Item[], otherwise: Item, random: RandomInt): Item {
  return items.length > 0 ? items[random(items.length)]! : otherwise;
}

function shuffle<Item>(items: readonly Item[], random: RandomInt): Item[] {
  const left = [...items];
  return items.map(() => left.splice(random(left.length), 1)[0]!);
}
