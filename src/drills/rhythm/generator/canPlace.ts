import type { Bar } from "../../../music/rhythm/Bar";
import { Cursor } from "../../../music/rhythm/Cursor";
import { Fraction } from "../../../music/rhythm/Fraction";
import type { NoteValue } from "../../../music/rhythm/NoteValue";
import type { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { Tie } from "../../../music/rhythm/Tie";
import { Tuplet } from "../../../music/rhythm/Tuplet";
import type { DrillConfig } from "../DrillConfig";
import { RhythmRules } from "../RhythmRules";

/** The place in a bar where its next element would go. */
interface Place {
  /** As far as it is written. */
  readonly bar: Bar;
  /** At the end of what is written. */
  readonly cursor: Cursor;
  /** Of the same voice. */
  readonly previousBar: Bar | undefined;
}

export type PlacementRules = Pick<DrillConfig, "rules" | "allowRestsAtTheEndOfBeats">;

/** Whether an engraver would write an element at a place: the beats have to stay visible. */
export function canPlace(element: RhythmElement, place: Place, config: PlacementRules): boolean {
  const { cursor } = place;
  const isAdvanced = config.rules === RhythmRules.Advanced;
  const [marker] = element.elements;
  if (element.isATuplet() && marker instanceof Tuplet) return canOpenTuplet(marker, cursor, isAdvanced);

  const first = element.getFirstNoteValue();
  if (!first) return false;
  const span = measureSpan(cursor, element.fraction);
  const fits = cursor.tuplet
    ? fitsIntoTuplet(element, first, cursor.tuplet, place, isAdvanced)
    : hasRoom(element, span, place) && showsTheBeats(element, first, span, place, isAdvanced);
  return fits && areTiesSound(element, first, span, place) && areRestsSound(element, first, span, place, config);
}

/** Also when a tuplet has been opened behind the tie. */
export function isTiedOn({ elements }: Bar): boolean {
  return elements.findLast((item) => !(item instanceof Tuplet)) instanceof Tie;
}

/** Measures how a length lies in the beats of its bar, which are counted from 1. */
function measureSpan(start: Cursor, length: Fraction) {
  const { timeSignature, beat: firstBeat } = start;
  const end = new Cursor(timeSignature);
  Cursor.clone(start, end);
  end.moveForwardBy(length);
  const endsOnBeat = isOnBeat(end);
  const lastBeat = endsOnBeat ? end.completedBeats : end.beat;
  const isRegular = timeSignature.hasRegularBeats(firstBeat, lastBeat);
  const isSimple = timeSignature.hasSimpleBeats(firstBeat, lastBeat);
  return {
    end,
    firstBeat,
    lastBeat,
    startsOnBeat: isOnBeat(start),
    endsOnBeat,
    startsOffBeat: isOffBeat(start),
    endsOffBeat: isOffBeat(end),
    /** All its beats are equally long. */
    isRegular,
    /** None of its beats divides into three. */
    isSimple,
    /** It runs into the next beat, and both divide alike into halves. */
    crossesOneBeat: lastBeat === firstBeat + 1 && isRegular && isSimple,
  };
}

type Span = ReturnType<typeof measureSpan>;

const isOnBeat = (cursor: Cursor) => cursor.beatConsumedFraction.isEqualTo(0, 1);

/** In the middle of a beat. */
const isOffBeat = (cursor: Cursor) =>
  !isOnBeat(cursor) && cursor.beatConsumedFraction.isEqualToFraction(cursor.beatRemainingFraction);

const isSyncopation = (span: Span) => span.crossesOneBeat && span.startsOffBeat && span.endsOffBeat;

/** The simple rules look at the whole bar, the advanced ones only at the beats that are covered. */
const hasRegularBeats = (span: Span, isAdvanced: boolean) =>
  isAdvanced ? span.isRegular : span.end.timeSignature.hasRegularBeats();

function hasRoom(element: RhythmElement, { end }: Span, { bar }: Place): boolean {
  if (end.remainingFraction.isGreaterThan(0, 1)) return false;
  // A tuplet needs its whole room at once, whatever the element writes in it.
  return !element.elements.some((item) => item instanceof Tuplet) || bar.hasRoomFor(element);
}

function canOpenTuplet(tuplet: Tuplet, cursor: Cursor, isAdvanced: boolean): boolean {
  const length = new Fraction();
  tuplet.setRealTotalTupletFraction(length);
  if (cursor.tuplet || length.isGreaterThanFraction(cursor.barRemainingFraction)) return false;
  const span = measureSpan(cursor, length);
  return (
    (span.startsOnBeat && span.endsOnBeat && hasRegularBeats(span, isAdvanced)) ||
    (isAdvanced && isSyncopation(span)) ||
    (span.firstBeat === span.lastBeat && span.end.beatConsumedFraction.isAMultipleOfFraction(length))
  );
}

function fitsIntoTuplet(
  element: RhythmElement,
  noteValue: NoteValue,
  tuplet: Tuplet,
  { bar, cursor }: Place,
  isAdvanced: boolean,
): boolean {
  const { tupletConsumedFraction: consumed, tupletRemainingFraction: remaining } = cursor;
  const { fraction: length } = noteValue;
  const unit = tuplet.noteValue.fraction;
  if (!element.isSimple() || length.isGreaterThanFraction(remaining)) return false;
  // One note value and a rest do not sound like a tuplet.
  const isSecondAndLast = length.equals(remaining) && consumed.equals(bar.getLastNoteValue()?.fraction);
  if (noteValue.isRest() && isSecondAndLast) return false;
  if (isAdvanced && unit.isEqualTo(2 * length.numerator, length.denominator)) return true;
  return (
    length.isLessThan(tuplet.firstNumber * unit.numerator, unit.denominator) &&
    length.isAMultipleOfFraction(unit) &&
    consumed.isAMultipleOfFraction(unit)
  );
}

function showsTheBeats(
  element: RhythmElement,
  first: NoteValue,
  span: Span,
  place: Place,
  isAdvanced: boolean,
): boolean {
  const { bar, cursor } = place;
  const { firstBeat, lastBeat, startsOnBeat, endsOnBeat } = span;
  const { fraction: length } = element;
  const { numerator, denominator } = bar.timeSignature.getBeat(firstBeat);
  const numberOfBeats = bar.timeSignature.getNumberOfBeats();
  const isSingle = element.isSimple();

  if (firstBeat === lastBeat && isSingle) {
    // In 6/8 that is a quarter between two sixteenths.
    const hidesThePulse =
      length.isEqualTo(2 * numerator, 3 * denominator) &&
      cursor.beatConsumedFraction.isEqualTo(numerator, 6 * denominator);
    return isAdvanced || !hidesThePulse;
  }
  if (firstBeat === lastBeat && cursor.beatConsumedFraction.isAMultipleOfFraction(length)) {
    const groupsPerNote = length.denominator / (denominator * length.numerator);
    if (groupsPerNote === 1 || groupsPerNote % 2 === 0) return true;
  }

  // In 4/4 that is a half rest on the second beat.
  const isRestOverStrongBeat =
    isSingle &&
    first.isRest() &&
    numberOfBeats >= 4 &&
    numberOfBeats % 2 === 0 &&
    firstBeat % 2 === 0 &&
    lastBeat % 2 === 1;
  if (startsOnBeat && endsOnBeat) return !isRestOverStrongBeat;
  if (isAdvanced && isSyncopation(span)) return true;
  if (!isSingle || !span.isSimple) return false;

  const isDottedFigure = (startsOnBeat && span.endsOffBeat) || (first.isNote() && span.startsOffBeat && endsOnBeat);
  return (
    (isDottedFigure && hasRegularBeats(span, isAdvanced)) ||
    (first.isDoubleDotted() && (startsOnBeat || endsOnBeat) && !isRestOverStrongBeat) ||
    (isAdvanced && span.crossesOneBeat && !startsOnBeat && bar.isThereANoteValueStartingAt(firstBeat))
  );
}

/** A tie joins two notes. The one over a bar line is asked for by the bar behind it. */
function areTiesSound(element: RhythmElement, first: NoteValue, span: Span, { bar, previousBar }: Place): boolean {
  if (element.isEndingWithATie() && span.end.barRemainingFraction.isEqualTo(0, 1)) return false;
  if (isTiedOn(bar)) return !first.isRest() && !element.isStartingWithATie();
  const before = bar.getLastNoteValue() ?? previousBar?.getLastNoteValue();
  return !element.isStartingWithATie() || before?.isNote() === true;
}

function areRestsSound(
  element: RhythmElement,
  first: NoteValue,
  span: Span,
  { bar }: Place,
  { allowRestsAtTheEndOfBeats }: PlacementRules,
): boolean {
  if (!first.isRest()) return true;
  const isShorterThanBeat = (beat: number) => first.fraction.isLessThanFraction(bar.timeSignature.getBeat(beat));
  // Any other two rests in a row would be written as one.
  if (bar.getLastNoteValue()?.isRest() && !(span.startsOnBeat && isShorterThanBeat(span.firstBeat))) return false;
  return allowRestsAtTheEndOfBeats || !(element.isSimple() && span.endsOnBeat && isShorterThanBeat(span.lastBeat));
}
