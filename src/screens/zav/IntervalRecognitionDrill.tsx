import { randomInt } from "../../core/utils/chance";
import type { DrillContentProps } from "../../drills/DrillProps";
import type { IntervalHalves } from "../../drills/zav/questions/intervalQuestion";
import {
  compareInterval,
  intervalRecognition,
  isSameSound,
  previewInterval,
} from "../../drills/zav/intervals/intervalRecognition";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { Interval } from "../../music/pitch/Interval";
import { describeHalfInterval, describeInterval } from "./describeInterval";
import { IntervalWheel, needsTwoWheels } from "./answers/IntervalWheel";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";

/** Two notes sound, and the user names the interval between them. */
export function IntervalRecognitionDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.IntervalRecognition, drillProps, intervalRecognition);
  const { run, theme, actionBarColor } = drill;
  const { state, config } = run;
  const { getString } = useTexts();

  const choose = (getInterval: () => Interval, isRight: () => boolean) =>
    run.choose({
      isRight,
      compare: () => compareInterval(state, config, getInterval()),
      preview: () => previewInterval(config, getInterval(), randomInt),
    });

  const onIntervalClick = (interval: Interval) =>
    choose(
      () => interval,
      () => state.asked?.interval.equals(interval) === true,
    );

  const onHalfClick = (half: Partial<IntervalHalves>) => {
    const halves = run.chooseHalf(half, ({ number, quality }) => Interval.isValid(number, quality));
    if (!halves) return;
    choose(
      () => new Interval(halves.number, halves.quality),
      () => isSameSound(state, halves),
    );
  };

  return (
    <ZAVDrillScreen
      drill={drill}
      question={getString("IR_question", "drill")}
      answer={describeHalfInterval(state.half)}
      correction={state.asked ? describeInterval(state.asked.interval) : ""}
      hasSmallWheel={needsTwoWheels(config.intervals)}
    >
      <IntervalWheel
        intervals={config.intervals}
        onIntervalClick={onIntervalClick}
        onHalfClick={onHalfClick}
        tint={actionBarColor}
        theme={theme}
      />
    </ZAVDrillScreen>
  );
}
