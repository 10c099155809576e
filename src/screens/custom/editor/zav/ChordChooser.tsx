/*
 * Lets the user pick chords with their weights and switch inversions on or off. Both live in one
 * choice object held by useChoice, so each change copies the object and replaces one part. The
 * switch also decides which step follows.
 */
import { DrillTypeHelper } from "../../../../drills/DrillTypeHelper";
import { SwitchOption } from "../../../../frame/options/SwitchOption";
import { useTexts } from "../../../../frame/useTexts";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { chordChoice, getOfferedChords, isPlayableChordDrill } from "../../../../training/editor/zav/chordChoice";
import { clickItem } from "../../../../training/editor/zav/weights";
import { CircleButtonGrid } from "../CircleButton";
import type { EditorContext } from "../EditorContext";
import {
  CustomDrillEditContent,
  CustomDrillEditHint,
  CustomDrillEditNavigation,
  CustomDrillEditStepTitle,
} from "../stepFrame";
import { useChoice } from "../useChoice";
import { useStepNavigation } from "../useStepNavigation";
import { ChordCircleButton } from "./ChordCircleButton";
import "./zavSteps.css";

export function ChordChooser(context: EditorContext) {
  const { type } = context.customDrill;
  const { getString } = useTexts(context.app);
  const { choice, setChoice, goOnTo, goBack } = useChoice(context, chordChoice);
  const { chords, withInversions } = choice;
  // The InversionChooser is visited only while the switch is on; otherwise the step is skipped.
  // The same function serves useStepNavigation and the button, so both ways forward agree.
  const next = () => goOnTo(withInversions ? CustomDrillEditStep.InversionChooser : CustomDrillEditStep.Options);
  useStepNavigation(() => goBack(isPlayableChordDrill), next);

  const offered = getOfferedChords(type);
  // Number of rows in each of the two columns. Every row holds four buttons, so sound drills have
  // room for (5 + 6) * 4 = 44 chords and the others for (4 + 4) * 4 = 32. A longer offer needs
  // more rows here.
  const rowsByColumn = DrillTypeHelper.isASoundDrill(type) ? [5, 6] : [4, 4];
  // The chords are a map from chord to weight, so a chord that is not selected has an undefined
  // weight. The elapsed time of the click is passed on for clickItem to work out the new map.
  const buttons = offered.map((chord) => (
    <ChordCircleButton
      key={chord}
      chord={chord}
      selected={chords.has(chord)}
      weight={chords.get(chord)}
      onClick={(elapsedMs) => setChoice({ ...choice, chords: clickItem(chords, offered, chord, elapsedMs) })}
    />
  ));
  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={2}
        titleKey="custom_drill_select_chords"
        staircaseMaxLengthPerLine={18}
        staircaseIdealNumberOfLines={3}
        horizontalLayout
      />
      <CustomDrillEditContent>
        <CircleButtonGrid buttons={buttons} columns={rowsByColumn.map((rows) => Array<number>(rows).fill(4))} />
        <CustomDrillEditHint context={context} textKey="custom_drill_chord_weights_hint" />
        <div className="ChordChooser__InversionsSwitch">
          <SwitchOption
            title={getString("custom_drill_enable_inversions", "custom_drills")}
            value={withInversions}
            borderRadius={4}
            onChange={(isOn) => setChoice({ ...choice, withInversions: isOn })}
          />
        </div>
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
