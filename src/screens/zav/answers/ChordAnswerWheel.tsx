import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { ChordHalves } from "../../../drills/zav/questions/chordQuestion";
import type { ChordConfig } from "../../../drills/zav/ZAVDrillConfig";
import type { ZAVDrillRun } from "../../../drills/zav/ZAVDrillRun";
import type { ZAVDrillState } from "../../../drills/zav/ZAVDrillState";
import type { ChordType } from "../../../music/pitch/ChordType";
import { ChordWheel } from "./ChordWheel";
import { InversionWheel } from "./InversionWheel";
import type { PlayedDrill } from "../../../frame/drill/useDrillRun";

interface ChordDrillState extends ZAVDrillState {
  half: Partial<ChordHalves>;
}

interface ChordAnswerWheelProps {
  drill: PlayedDrill<ZAVDrillRun<ChordConfig, ChordDrillState>>;
  /** Called as soon as all is given that is asked. */
  onAnswer: (answer: ChordHalves) => void;
}

/** The answers of the drills in which a chord is named: its type, its position, or both in either order. */
export function ChordAnswerWheel({ drill, onAnswer }: ChordAnswerWheelProps) {
  const { run, theme, actionBarColor } = drill;
  const { chords, inversions, maxInversion } = run.config;

  const choose = (half: Partial<ChordHalves>) => {
    const answer = run.chooseHalf(half);
    if (answer) onAnswer(answer);
  };
  const chooseType = (type: ChordType) =>
    // Chords that are never inverted need no position. One that is given all the same counts.
    choose(inversions.has(type) ? { type } : { inversion: 0, ...run.state.half, type });

  const wheel = { tint: actionBarColor, theme };
  const [onlyChord, ...otherChords] = chords;
  if (onlyChord && otherChords.length === 0 && maxInversion > 0) {
    const type = onlyChord.getType();
    return (
      <InversionWheel
        {...wheel}
        inversions={maxInversion}
        onInversionClick={(inversion) => choose({ type, inversion })}
      />
    );
  }
  return (
    <ChordWheel
      {...wheel}
      chords={chords}
      inversions={maxInversion}
      onChordClick={(chord) => chooseType(chord.getType())}
      onInversionClick={(inversion) => choose({ inversion })}
    />
  );
}

/** The small wheel has the positions, or the chords for which the big one has no room. */
export function needsSmallWheel({ chords, maxInversion }: ChordConfig): boolean {
  return maxInversion > 0 ? chords.length > 1 : chords.length > AppConfig[AppId.ZAV].maximumChordsOnBigWheel;
}
