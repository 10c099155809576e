import { AppId } from "../../../core/AppId";
import type { TwoVoiceLayout } from "../../../core/choices/TwoVoiceLayout";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { RhythmDrillStatus } from "../../../drills/kiv/RhythmDrillStatus";
import type { ReadingRun } from "../../../drills/kiv/tapping/reading/ReadingRun";
import { areTapsTaken } from "../../../drills/kiv/tapping/tapTiming";
import { getUpperHand } from "../../../drills/kiv/tapping/voices";
import { press } from "../../../frame/drill/shortcuts/ShortcutEntry";
import { useTexts } from "../../../frame/useTexts";
import { TapPad } from "../tapping/TapPad";
import { useTapKeys } from "../tapping/useTapKeys";

interface ReadingInputProps {
  run: ReadingRun;
  layout: TwoVoiceLayout;
  isOpening: boolean;
  theme: ThemeMode;
}

/** A button for each voice, and the keys that tap in their place. The buttons also count the count-off. */
export function ReadingInput({ run, layout, isOpening, theme }: ReadingInputProps) {
  const { getString } = useTexts(AppId.KIV);
  const { state } = run;
  useTapKeys({
    onKey: (timeNanos, hand) => run.tapWithHand(timeNanos, hand, layout),
    onMIDINote: (timeNanos, octave) => run.tapOnInstrument(timeNanos, octave),
  });

  const tap = getString("drill_tap", "drill");
  const countOrTap = state.status < RhythmDrillStatus.WaitingForAnswer ? String(run.countedBeat ?? "") : tap;
  const pad = { openingDelayMs: 800, isOpening, text: state.isOver() ? "" : countOrTap, theme };
  const isEnabled = areTapsTaken(state.status);
  if (!state.isTwoVoice) {
    return <TapPad {...pad} size={200} isEnabled={isEnabled} name={tap} onTap={(timeNanos) => run.tap(timeNanos)} />;
  }
  const upperHand = getUpperHand(layout);
  return (
    <div className={`RhythmReading__Pads RhythmReading__Pads--${upperHand}Raised`}>
      {(["left", "right"] as const).map((hand) => (
        <TapPad
          key={hand}
          {...pad}
          size={160}
          isEnabled={isEnabled || hand === "right"}
          keyName={press(hand === "left" ? " " : "Enter")}
          name={getString(hand === upperHand ? "drill_tap_first_voice" : "drill_tap_second_voice", "drill")}
          onTap={(timeNanos) => run.tapWithHand(timeNanos, hand, layout)}
        />
      ))}
    </div>
  );
}
