/*
 * Lets the user pick intervals with their weights. A click is first checked for a clash with the
 * intervals already chosen, and only then changes the choice. Here the choice is the weight map
 * itself, with no further settings beside it.
 */
import type { Interval } from "../../../../music/pitch/Interval";
import { MusicItemNames } from "../../../../music/pitch/MusicItemNames";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { findEnharmonics, getOfferedIntervals, intervalChoice } from "../../../../training/editor/zav/intervalChoice";
import { clickItem } from "../../../../training/editor/zav/weights";
import { CircleButton, CircleButtonGrid } from "../CircleButton";
import type { EditorContext } from "../EditorContext";
import {
  CustomDrillEditContent,
  CustomDrillEditHint,
  CustomDrillEditNavigation,
  CustomDrillEditStepTitle,
} from "../stepFrame";
import { useChoice } from "../useChoice";
import { useStepNavigation } from "../useStepNavigation";

/** A row for each number: seconds to fourths at the left, fifths and what lies above them at the right. */
const columns = [
  [3, 4, 3],
  [3, 4, 4, 3],
];

export function IntervalChooser(context: EditorContext) {
  const { type } = context.customDrill;
  const { choice, setChoice, warn, goOnTo, goBack } = useChoice(context, intervalChoice);
  const next = () => goOnTo(CustomDrillEditStep.Options);
  useStepNavigation(goBack, next);

  const offered = getOfferedIntervals(type);
  // findEnharmonics returns either a warning to show or something falsy. On a warning the choice
  // stays as it was, so a refused click changes neither the selection nor a weight.
  const click = (interval: Interval, elapsedMs: number) => {
    const refusal = findEnharmonics(choice, interval, type);
    if (refusal) warn(refusal);
    else setChoice(clickItem(choice, offered, interval, elapsedMs));
  };
  // Intervals are objects, so React needs their id as the key. The order of the offered list
  // matters, since the grid is given only row lengths: 3 + 4 + 3 = 10 places at the left and 3 + 4
  // + 4 + 3 = 14 at the right.
  const buttons = offered.map((interval) => (
    <CircleButton
      key={interval.getId()}
      text={MusicItemNames.getIntervalShortName(interval)}
      name={MusicItemNames.getIntervalName(interval)}
      selected={choice.has(interval)}
      weight={choice.get(interval)}
      onClick={(elapsedMs) => click(interval, elapsedMs)}
    />
  ));
  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={2}
        titleKey="custom_drill_select_intervals"
        staircaseMaxLengthPerLine={20}
        staircaseIdealNumberOfLines={3}
        horizontalLayout
      />
      <CustomDrillEditContent>
        <CircleButtonGrid buttons={buttons} columns={columns} />
        <CustomDrillEditHint context={context} textKey="custom_drill_interval_weights_hint" />
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
