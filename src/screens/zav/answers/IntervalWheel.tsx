import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { IntervalHalves } from "../../../drills/zav/questions/intervalQuestion";
import { ScreenKey } from "../../../frame/keyboard/ScreenKey";
import { intervalModifiers } from "../../../frame/drill/shortcuts/listAnswerShortcuts";
import { useTexts } from "../../../frame/useTexts";
import { Wheel } from "../../../frame/wheel/Wheel";
import { Interval } from "../../../music/pitch/Interval";
import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import { IntervalQuality } from "../../../music/pitch/IntervalQuality";
import { MusicItemNames } from "../../../music/pitch/MusicItemNames";

interface IntervalWheelProps {
  intervals: readonly Interval[];
  onIntervalClick: (interval: Interval) => void;
  /** One wheel names the number of an interval and the other one its quality. */
  onHalfClick: (half: Partial<IntervalHalves>) => void;
  tint: string;
  theme: ThemeMode;
}

/** More intervals would be too small to hit on a single wheel. */
const maximumOnSingleWheel = 10;

export const needsTwoWheels = (intervals: readonly Interval[]) => intervals.length > maximumOnSingleWheel;

const { Perfect, Major, Minor, Diminished, Augmented } = IntervalQuality;

const qualityButtons = () =>
  [Perfect, Major, Minor, Diminished, Augmented].map((quality) => ({
    id: quality,
    label: MusicItemNames.getIntervalQualityMarkup(quality),
    fullName: MusicItemNames.getIntervalQualityName(quality),
  }));

/** The answers of the drills on intervals. Every interval has its key, whether or not the drill asks for it. */
export function IntervalWheel({ intervals, onIntervalClick, onHalfClick, tint, theme }: IntervalWheelProps) {
  // The names of the intervals may still be on their way.
  useTexts();
  const isDouble = needsTwoWheels(intervals);
  const numbers = [...new Set(intervals.map((interval) => interval.getNumber()))].toSorted((a, b) => a - b);
  return (
    <>
      <Wheel
        mainWheelButtons={
          isDouble
            ? numbers.map((number) => ({ id: number, label: String(number + 1) }))
            : intervals.map((interval, place) => ({
                id: place,
                label: MusicItemNames.getIntervalMarkup(interval),
                fullName: MusicItemNames.getIntervalName(interval),
              }))
        }
        smallWheelButtons={isDouble ? qualityButtons() : undefined}
        // An octave at the end comes to stand at the top, where the wheel closes.
        mainWheelPositionDelta={intervals.at(-1)?.getNumber() === IntervalNumber.Octave ? 1 : 0}
        onClickHandler={(id, isSmallWheel) => {
          if (!isDouble) onIntervalClick(intervals[id]!);
          else onHalfClick(isSmallWheel ? { quality: id } : { number: id });
        }}
        tint={tint}
        theme={theme}
      />
      {intervalsWithKeys.map((interval) => (
        <ScreenKey
          key={interval.toString()}
          shortcut={{ key: String(interval.getNumber() + 1), modifiers: intervalModifiers[interval.getQuality()] }}
          onPress={() => {
            onIntervalClick(interval);
            return true;
          }}
        />
      ))}
    </>
  );
}

const intervalsWithKeys = [2, 3, 4, 5, 6, 7, 8, 9].flatMap((ordinal) =>
  [Perfect, Major, Minor, Diminished, Augmented]
    .filter((quality) => Interval.isValid(ordinal - 1, quality))
    .map((quality) => new Interval(ordinal - 1, quality)),
);
