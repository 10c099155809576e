import { useState } from "react";
import type { ReadingRun } from "../../../drills/kiv/tapping/reading/ReadingRun";
import { createBlankStaff } from "../tapping/createBlankStaff";
import { TappedStaff } from "../tapping/TappedStaff";
import type { PlayedRhythmDrill } from "../useRhythmDrill";
import "./ReadingStaves.css";

interface ReadingStavesProps {
  drill: PlayedRhythmDrill<ReadingRun>;
  /** While the screen opens, those behind them are blank. */
  numberOfShownStaves: number;
}

const places = ["gone", "upper", "lower"];

/**
 * The staff that is played, and under it the next one, which moves up when its turn comes. Three views take turns, the one
 * that is gone coming back below: making new canvases on a downbeat would take time from the mixer.
 */
export function ReadingStaves({ drill, numberOfShownStaves }: ReadingStavesProps) {
  const { run, staffSize } = drill;
  const { stream, attempts, playing } = run;
  const [blankStaff] = useState(() => createBlankStaff(run.state.isTwoVoice, { clef: true, barLine: true }));
  // The last one has none to make room for, and stays below.
  const upperNumber = Math.min(run.currentStaffNumber, stream.length - 1);
  const shownNumbers = [upperNumber - 1, upperNumber, upperNumber + 1];

  return (
    <div className="ReadingStaves" style={{ width: staffSize.width, height: 2 * staffSize.height }}>
      {places.map((_, view) => {
        const number = shownNumbers.find((shown) => shown % places.length === view)!;
        const place = places[shownNumbers.indexOf(number)]!;
        if (number < 1) return null;
        const staff = number <= numberOfShownStaves ? stream.staves[number - 1] : undefined;
        const voices = attempts[number - 1];
        const entrance = ["first", "second"][number - 1] ?? "later";
        return (
          <div
            key={view}
            className={`ReadingStaves__Staff ReadingStaves__Staff--${place} ReadingStaves__Staff--${entrance}`}
          >
            <TappedStaff
              drill={drill}
              staff={staff ?? blankStaff}
              attempts={voices}
              markShape="round"
              playing={voices && playing}
            />
          </div>
        );
      })}
    </div>
  );
}
