import type { Bar } from "../rhythm/Bar";
import { Cursor } from "../rhythm/Cursor";
import { NoteValue } from "../rhythm/NoteValue";
import { Tie } from "../rhythm/Tie";
import { BeamStatus, type NoteValueLayout } from "./NoteValueLayout";

/** Finds out, for each note value in the bars of one staff, where it lies in the beats and what ties and tuplets it has. */
export function analyseNoteValues(bars: readonly Bar[]): NoteValueLayout[][] {
  // A tie over a bar line is written in both bars, and leads to the first note value behind it.
  let isTied = false;
  return bars.map((bar) => {
    const layouts: NoteValueLayout[] = [];
    const cursor = new Cursor(bar.timeSignature);
    for (const item of bar.elements) {
      if (item instanceof Tie) {
        isTied = true;
        const previous = layouts.at(-1);
        if (previous) previous.isATieStart = true;
      }
      const { beat, tuplet } = cursor;
      const writtenStart = (tuplet ? cursor.tupletConsumedFraction : cursor.beatConsumedFraction).getFloatValue();
      const isAtTheStartOfABeat = cursor.beatConsumedFraction.isEqualTo(0, 1);
      const isATupletStart = tuplet !== undefined && cursor.tupletConsumedFraction.isEqualTo(0, 1);
      cursor.moveForward(item);
      if (!(item instanceof NoteValue)) continue;

      const isAtTheEndOfABeat = cursor.beatConsumedFraction.isEqualTo(0, 1);
      layouts.push({
        noteValue: item,
        length: tuplet ? tuplet.getFractionRealFloatValue(item.fraction) : item.fraction.getFloatValue(),
        startBeat: beat,
        endBeat: isAtTheEndOfABeat ? cursor.completedBeats : cursor.beat,
        isAtTheStartOfABeat,
        isAtTheEndOfABeat,
        isFirstOfAPair: (writtenStart * item.value) % 2 === 0,
        isATieStart: false,
        isATieEnd: isTied,
        tuplet,
        isATupletStart,
        isATupletEnd: tuplet !== undefined && !cursor.tuplet,
        beamStatus: BeamStatus.None,
        thirtySecondBeam: false,
        leastSpacePx: 0,
        allocatedSpace: 0,
        startPosition: 0,
        positionPx: 0,
      });
      isTied = false;
    }
    return layouts;
  });
}
