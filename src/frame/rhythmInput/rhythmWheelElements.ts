import type { SimpleElement } from "../../music/input/layoutSimpleElement";
import { RhythmWheelSymbol } from "../../music/input/RhythmWheelSymbol";
import { Fraction } from "../../music/rhythm/Fraction";
import { NoteLength } from "../../music/rhythm/NoteLength";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { NoteValueType } from "../../music/rhythm/NoteValueType";
import { Tie } from "../../music/rhythm/Tie";
import { Tuplet } from "../../music/rhythm/Tuplet";
import type { RhythmInputWheelLayout } from "./getRhythmInputWheelLayout";
import { RhythmWheelButtonId as Id } from "./RhythmWheelButtonId";

/** The symbol that each button shows and enters. A tuplet stands for its ratio: the next note says what it holds. */
export const rhythmWheelElements: Readonly<Record<Id, SimpleElement>> = {
  [Id.QuarterNote]: NoteValue.QUARTER,
  [Id.EighthNote]: NoteValue.EIGHTH,
  [Id.SixteenthNote]: NoteValue.SIXTEENTH,
  [Id.ThirtySecondNote]: NoteValue.THIRTY_SECOND,
  [Id.WholeNote]: NoteValue.WHOLE,
  [Id.HalfNote]: NoteValue.HALF,
  [Id.QuarterRest]: NoteValue.QUARTER_REST,
  [Id.EighthRest]: NoteValue.EIGHTH_REST,
  [Id.SixteenthRest]: NoteValue.SIXTEENTH_REST,
  [Id.ThirtySecondRest]: NoteValue.THIRTY_SECOND_REST,
  [Id.WholeRest]: NoteValue.WHOLE_REST,
  [Id.HalfRest]: NoteValue.HALF_REST,
  [Id.Tuplet2To3]: Tuplet.QUARTER_2_3,
  [Id.Tuplet3To2]: Tuplet.QUARTER_3_2,
  [Id.Tuplet4To6]: Tuplet.QUARTER_4_6,
  [Id.Tuplet5To4]: Tuplet.QUARTER_5_4,
  [Id.Tuplet5To6]: Tuplet.QUARTER_5_6,
  [Id.Tuplet6To4]: Tuplet.QUARTER_6_4,
  [Id.Tuplet7To4]: Tuplet.QUARTER_7_4,
  [Id.Tuplet7To6]: Tuplet.QUARTER_7_6,
  [Id.Tuplet7To8]: Tuplet.QUARTER_7_8,
  [Id.Rests]: RhythmWheelSymbol.Rests,
  [Id.Dot]: RhythmWheelSymbol.Dot,
  [Id.DoubleDot]: RhythmWheelSymbol.DoubleDot,
  [Id.Tie]: Tie.INSTANCE,
  [Id.Tuplets]: RhythmWheelSymbol.Tuplets,
};

const ids = new Map(Object.entries(rhythmWheelElements).map(([id, element]) => [element, Number(id) as Id]));

const idOf = (element: SimpleElement) => ids.get(element)!;
const idOfLength = (type: NoteValueType) => (length: NoteLength) => idOf(NoteValue.get(new Fraction(1, length), type));

/** The kind of symbols on the main wheel at the moment. */
export type RhythmWheelPage = "notes" | "rests" | "tuplets";

interface RhythmWheelButtons {
  readonly mainWheel: readonly Id[];
  readonly smallWheel: readonly Id[];
}

/** All that a wheel offers, on whichever page. */
export function getOfferedButtons(layout: RhythmInputWheelLayout): Set<Id> {
  const pages = (["notes", "rests", "tuplets"] as const).map((page) => getRhythmWheelButtons(layout, page));
  return new Set(pages.flatMap(({ mainWheel, smallWheel }) => [...mainWheel, ...smallWheel]));
}

/** The buttons of one page, round both wheels from the top. */
export function getRhythmWheelButtons(layout: RhythmInputWheelLayout, page: RhythmWheelPage): RhythmWheelButtons {
  const { drawSmallWheel, useSameWheelForNotesAndRests, useTupletWheel } = layout;
  const rests = layout.rests.map(idOfLength(NoteValueType.Rest));
  const tuplets = layout.tuplets.map(idOf);
  const signs = [
    ...(layout.containsDot ? [Id.Dot] : []),
    ...(layout.containsDoubleDot ? [Id.DoubleDot] : []),
    ...(layout.containsTie ? [Id.Tie] : []),
  ];
  const smallWheel = [
    ...(drawSmallWheel && !useSameWheelForNotesAndRests ? [Id.Rests] : []),
    ...(drawSmallWheel ? signs : []),
    ...(useTupletWheel ? [Id.Tuplets] : drawSmallWheel ? tuplets : []),
  ];
  if (page === "rests") {
    const start = findQuarter(rests, Id.QuarterRest);
    return { mainWheel: [...rests.slice(start), ...rests.slice(0, start)], smallWheel };
  }
  if (page === "tuplets") return { mainWheel: tuplets, smallWheel };

  const notes = layout.notes.map(idOfLength(NoteValueType.Note));
  const start = findQuarter(notes, Id.QuarterNote);
  const mainWheel = [
    ...notes.slice(start),
    ...(useSameWheelForNotesAndRests ? rests : []),
    ...(drawSmallWheel ? [] : signs),
    ...(drawSmallWheel || useTupletWheel ? [] : tuplets),
    // What is longer closes the circle, next to the quarter at the top.
    ...notes.slice(0, start),
  ];
  return { mainWheel, smallWheel };
}

/** The place of the button with which the wheel begins: the quarter, or else the longest. */
function findQuarter(buttons: readonly Id[], quarter: Id): number {
  return Math.max(buttons.indexOf(quarter), 0);
}
