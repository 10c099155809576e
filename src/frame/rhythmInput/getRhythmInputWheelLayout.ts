import type { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { InputWheelType } from "../../drills/rhythm/InputWheelType";
import { NoteLength } from "../../music/rhythm/NoteLength";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { Tie } from "../../music/rhythm/Tie";
import { Tuplet } from "../../music/rhythm/Tuplet";

/** The most items that a wheel can hold and still be hit with ease. */
const rhythmWheelMaxItems = 8;
const rhythmSmallWheelMaxItems = 6;

interface WheelItems {
  readonly notes: readonly NoteLength[];
  readonly rests: readonly NoteLength[];
  /** Ratios, each as the tuplet of quarter notes: what is written next says which notes it holds. */
  readonly tuplets: readonly Tuplet[];
  readonly containsTie: boolean;
  readonly containsDot: boolean;
  readonly containsDoubleDot: boolean;
}

/**
 * The symbols on the wheel with which rhythms are written, and how they are spread. Notes and rests go from the longest
 * to the shortest, but rests that follow the notes round the same wheel from the shortest to the longest.
 */
export interface RhythmInputWheelLayout extends WheelItems {
  readonly numberOfItems: number;
  /** Dots and tie, the rests button and the tuplets stand on a smaller wheel inside the main one. */
  readonly drawSmallWheel: boolean;
  /** Otherwise a rests button turns the main wheel over to the rests. */
  readonly useSameWheelForNotesAndRests: boolean;
  /** A tuplets button turns the main wheel over to the tuplets. */
  readonly useTupletWheel: boolean;
}

/** Without a configuration the wheel offers everything. */
export function getRhythmInputWheelLayout(config?: DrillConfig): RhythmInputWheelLayout {
  const items = getWheelItems(config);
  const { notes, rests, tuplets } = items;
  const numberOfSigns = [items.containsTie, items.containsDot, items.containsDoubleDot].filter(Boolean).length;
  const numberOfItems = notes.length + rests.length + tuplets.length + numberOfSigns;
  const drawSmallWheel = numberOfItems > rhythmWheelMaxItems;
  const useSameWheelForNotesAndRests = notes.length + rests.length <= rhythmWheelMaxItems;
  const restsButton = useSameWheelForNotesAndRests ? 0 : 1;
  const takenOnSmallWheel = drawSmallWheel ? restsButton + numberOfSigns : 0;
  return {
    ...items,
    rests: useSameWheelForNotesAndRests ? rests.toReversed() : rests,
    numberOfItems,
    drawSmallWheel,
    useSameWheelForNotesAndRests,
    useTupletWheel: tuplets.length > 0 && takenOnSmallWheel + tuplets.length > rhythmSmallWheelMaxItems,
  };
}

const everything: WheelItems = {
  notes: allLengths(),
  rests: allLengths(),
  tuplets: [
    Tuplet.QUARTER_2_3,
    Tuplet.QUARTER_3_2,
    Tuplet.QUARTER_4_6,
    Tuplet.QUARTER_5_4,
    Tuplet.QUARTER_5_6,
    Tuplet.QUARTER_6_4,
    Tuplet.QUARTER_7_4,
    Tuplet.QUARTER_7_6,
    Tuplet.QUARTER_7_8,
  ],
  containsTie: true,
  containsDot: true,
  containsDoubleDot: true,
};

function allLengths(): NoteLength[] {
  return Object.values(NoteLength).filter((length) => typeof length === "number");
}

function getWheelItems(config: DrillConfig | undefined): WheelItems {
  switch (config?.inputWheelType) {
    case InputWheelType.Dynamic:
      return collectItems(config);
    case InputWheelType.FullWithDynamicTuplets:
      return { ...everything, tuplets: collectItems(config).tuplets };
    default:
      return everything;
  }
}

/** Collects the symbols that occur in the rhythms of a drill. */
function collectItems(config: DrillConfig): WheelItems {
  const elements = [...config.getSimpleElements()];
  const noteValues = elements.filter((element) => element instanceof NoteValue);
  const tuplets = elements.filter((element) => element instanceof Tuplet);
  const lengthsOf = (values: readonly NoteValue[]) =>
    [...new Set(values.map(({ value }) => value))].toSorted(ascending);
  return {
    // A tuplet of eighths can only be filled with eighths, even where no other eighth occurs.
    notes: lengthsOf([...noteValues.filter((value) => value.isNote()), ...tuplets.map(({ noteValue }) => noteValue)]),
    rests: lengthsOf(noteValues.filter((value) => value.isRest())),
    tuplets: [...new Set(tuplets.map((tuplet) => Tuplet.get(NoteLength.Quarter, ...ratioOf(tuplet))!))],
    containsTie: elements.some((element) => element instanceof Tie),
    containsDot: noteValues.some((value) => value.isDotted()),
    containsDoubleDot: noteValues.some((value) => value.isDoubleDotted()),
  };
}

const ascending = (one: number, other: number) => one - other;

const ratioOf = ({ firstNumber, secondNumber }: Tuplet) => [firstNumber, secondNumber] as const;
