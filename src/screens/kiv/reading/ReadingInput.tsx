import { AppId } from "../../../core/AppId";
import { TwoVoiceLayout } from "../../../core/choices/TwoVoiceLayout";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { RhythmDrillStatus } from "../../../drills/kiv/RhythmDrillStatus";
import type { ReadingRun } from "../../../drills/kiv/tapping/reading/ReadingRun";
import { areTapsTaken } from "../../../drills/kiv/tapping/tapTiming";
import { useTexts } from "../../../frame/useTexts";
import { TapPad } from "../tapping/TapPad";
import { useTapKeys, type Hand } from "../tapping/useTapKeys";

interface ReadingInputProps {
  run: ReadingRun;
  layout: TwoVoiceLayout;
  isOpening: boolean;
  theme: ThemeMode;
}

/** On an instrument the upper voice begins with middle C. */
const lowestOctaveOfUpperVoice = 4;

/** A button for each voice, and the keys that tap in their place. The buttons also count the count-off. */
export function ReadingInput({ run, layout, isOpening, theme }: ReadingInputProps) {
  const { getString } = useTexts(AppId.KIV);
  const { state } = run;
  const { isTwoVoice } = state;
  const upperHand: Hand = layout === TwoVoiceLayout.topLeft_bottomRight ? "left" : "right";
  const getVoice = (hand: Hand) => (isTwoVoice && hand !== upperHand ? 1 : 0);
  useTapKeys({
    onKey: (timeNanos, hand) => run.tap(timeNanos, getVoice(hand)),
    onMIDINote: (timeNanos, octave) => run.tap(timeNanos, isTwoVoice && octave < lowestOctaveOfUpperVoice ? 1 : 0),
  });

  const tap = getString("drill_tap", "drill");
  const countOrTap = state.status < RhythmDrillStatus.WaitingForAnswer ? String(run.countedBeat ?? "") : tap;
  const pad = { openingDelayMs: 800, isOpening, text: state.isOver() ? "" : countOrTap, theme };
  const isEnabled = areTapsTaken(state.status);
  if (!isTwoVoice) {
    return <TapPad {...pad} size={200} isEnabled={isEnabled} name={tap} onTap={(timeNanos) => run.tap(timeNanos)} />;
  }
  return (
    <div className={`RhythmReading__Pads RhythmReading__Pads--${upperHand}Raised`}>
      {(["left", "right"] as const).map((hand) => (
        <TapPad
          key={hand}
          {...pad}
          size={160}
          isEnabled={isEnabled || hand === "right"}
          name={getString(hand === upperHand ? "drill_tap_first_voice" : "drill_tap_second_voice", "drill")}
          onTap={(timeNanos) => run.tap(timeNanos, getVoice(hand))}
        />
      ))}
    </div>
  );
}
