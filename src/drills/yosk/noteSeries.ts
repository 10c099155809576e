import type { NoteValuesOption } from "../../core/choices/NoteValuesOption";
import { DrillMode, isCustomDrillMode } from "../../core/DrillMode";
import { listRange } from "../../core/utils/listNumbers";
import type { RandomInt } from "../../core/utils/RandomInt";
import { NoteReadingDrillDataHelper } from "../../music/noteStaff/NoteReadingDrillDataHelper";
import { Clef } from "../../music/pitch/Clef";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import { KeySignature } from "../../music/pitch/KeySignature";
import type { Note } from "../../music/pitch/Note";
import { fixedNoteValues, ReadingNoteValue } from "../../music/pitch/ReadingNoteValue";
import { randomFirstClef, randomFirstKeySignature } from "../custom/randomFirst";
import { applyKeySignature } from "./applyKeySignature";
import { getMinimumSpeed, getTimeoutValue } from "./configs/arcadeDrills";
import type { Difficulty, NoteReadingDrillConfig, NotesBeforeAChange } from "./configs/NoteReadingDrillConfig";
import { drawChosenNote } from "./drawChosenNote";
import { isTooLowToHear } from "./getHeardNote";

/** As many as the staff shows. */
export const notesAhead = 10;

const { WholeNote, HalfNote, QuarterNote } = ReadingNoteValue;
const randomValues = [QuarterNote, QuarterNote, QuarterNote, QuarterNote, HalfNote, HalfNote, WholeNote];

/** Custom drills have no longer row of neighbours. It could be played without reading it. */
const longestScale = 6;

/** The notes of a run so far, and the clef and key in which it is being written, well ahead of the cursor. */
export interface NoteSeries {
  readonly notes: NoteReadingDrillDataHelper;
  clef: Clef;
  /** The notes since the last change. */
  clefNoteCount: number;
  keySignature: KeySignature;
  keySignatureNoteCount: number;
  /** How often each note of a custom drill has come. */
  readonly counts: Map<Note, number>;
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
    counts: new Map(),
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
    const drawNote = isCustomDrillMode(config.drillMode) ? drawFromChoice : drawFromList;
    const note = drawNote(series, config, difficulty, random);
    const added = notes.addDrillNote({ note, value, clef, keySignature });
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

  const isClefDue =
    config.multipleClefs &&
    (isClefUsedUp(series, config, random) || isDue(series.clefNoteCount, difficulty.notesBeforeClefChange));
  if (isClefDue) {
    series.clef = drawAnother(config.availableClefs, series.clef);
    series.clefNoteCount = 0;
  }
  if (config.multipleKeySignatures && isDue(series.keySignatureNoteCount, difficulty.notesBeforeKeySignatureChange)) {
    const inPlay = config.availableKeySignatures.slice(0, difficulty.numberOfKeySignatures);
    series.keySignature = drawAnother(inPlay, series.keySignature);
    series.keySignatureNoteCount = 0;
  }
}

/** A clef with a single note could only repeat it. Of two notes in all, the other one would always be next. */
function isClefUsedUp(
  { notes, clef, clefNoteCount, keySignature }: NoteSeries,
  { availableNotes }: NoteReadingDrillConfig,
  random: RandomInt,
): boolean {
  const [note, ...others] = availableNotes.get(clef)!;
  if (clefNoteCount === 0 || others.length > 0) return false;
  const maySameFollow = [...availableNotes.values()].flat().length <= 2;
  return notes.isRepeat(note!, clef, keySignature, maySameFollow) || random(2) === 0;
}

/** The next note of the suite's own drills, in which a list grows and its newest note comes most often. */
function drawFromList(
  series: NoteSeries,
  config: NoteReadingDrillConfig,
  { numberOfNotes, percentageOfForcedSeconds }: Difficulty,
  random: RandomInt,
): Note {
  const { clef, clefNoteCount, keySignature } = series;
  const inPlay = config.availableNotes.get(clef)!.slice(0, numberOfNotes);
  const pool = shuffle(
    inPlay.filter((note) => !isTooLowToHear(applyKeySignature(note, keySignature))),
    random,
  );
  const last = getLastNote(series);
  const isSecondForced = last && clefNoteCount > 0 && random(100) < percentageOfForcedSeconds;
  const neighbours = (isSecondForced ? shuffle([1, -1], random) : []).flatMap((steps) =>
    pool.filter(
      (note) => ClefPositions.getPositionOfNote(clef, note) === ClefPositions.getPositionOfNote(clef, last!) + steps,
    ),
  );
  return dropRepeats([...neighbours, ...pool], series, config)[0]!;
}

/** The next note of a custom drill. */
function drawFromChoice(
  series: NoteSeries,
  config: NoteReadingDrillConfig,
  { percentageOfForcedSeconds }: Difficulty,
  random: RandomInt,
): Note {
  const { clef, clefNoteCount, counts } = series;
  const getCount = (note: Note) => counts.get(note) ?? 0;
  const pool = config.availableNotes.get(clef)!;
  const last = clefNoteCount > 0 ? getLastNote(series) : undefined;
  const fresh = dropLongScale(dropRepeats(pool, series, config), series);
  const note = drawChosenNote(
    { clef, pool, fresh, last, getCount },
    // A unison sets no limit.
    { isSecondForced: random(100) < percentageOfForcedSeconds, widest: config.maxIntervalNumber || Infinity },
    random,
  );
  counts.set(note, getCount(note) + 1);
  return note;
}

const getLastNote = ({ notes }: NoteSeries) => notes.getDrillNoteAt(notes.getNumberOfAddedNotes() - 1)?.note;

/** Leaves out what would come too often in a row, if anything else is left. */
function dropRepeats(
  candidates: readonly Note[],
  { notes, clef, keySignature }: NoteSeries,
  { availableNotes }: NoteReadingDrillConfig,
): readonly Note[] {
  // Of two notes, the other one would always be next.
  const maySameFollow = availableNotes.get(clef)!.length <= 2;
  const fresh = candidates.filter((note) => !notes.isRepeat(note, clef, keySignature, maySameFollow));
  return fresh.length > 0 ? fresh : candidates;
}

/** Leaves out the note that would carry on a scale. The way back is always there. */
function dropLongScale(candidates: readonly Note[], { notes, clef, clefNoteCount }: NoteSeries): readonly Note[] {
  if (clefNoteCount < longestScale) return candidates;
  const getPosition = (note: Note) => ClefPositions.getPositionOfNote(clef, note);
  const [last, ...earlier] = listRange(1, longestScale).map((back) =>
    getPosition(notes.getDrillNoteAt(notes.getNumberOfAddedNotes() - back)!.note),
  );
  const step = last! - earlier[0]!;
  const isScale = Math.abs(step) === 1 && earlier.every((position, place) => position === last! - (place + 1) * step);
  return isScale ? candidates.filter((note) => getPosition(note) !== last! + step) : candidates;
}

function drawOne<Item>(items: readonly Item[], otherwise: Item, random: RandomInt): Item {
  return items.length > 0 ? items[random(items.length)]! : otherwise;
}

function shuffle<Item>(items: readonly Item[], random: RandomInt): Item[] {
  const left = [...items];
  return items.map(() => left.splice(random(left.length), 1)[0]!);
}
