/*
 * Lets the user choose which chords are inverted and which inversions are left out. The choice
 * holds two lists, inverted and excluded, and the inversion buttons are derived from the first.
 * With a single invertible chord the chord buttons are dropped and only the inversions are shown.
 */
import { MusicItemNames } from "../../../../music/pitch/MusicItemNames";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import {
  getInversions,
  getInvertibleChords,
  inversionChoice,
  toggleInversion,
  toggleInvertedChord,
} from "../../../../training/editor/zav/inversionChoice";
import { CircleButton, CircleButtonGrid } from "../CircleButton";
import type { EditorContext } from "../EditorContext";
import { CollapsingRows } from "../options/optionRows";
import { CustomDrillEditContent, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import { useChoice } from "../useChoice";
import { useStepNavigation } from "../useStepNavigation";
import { ChordCircleButton } from "./ChordCircleButton";
import "./zavSteps.css";

/**
 * Used for both grids, with room for 4 * 4 = 16 buttons in one column.
 */
const rowsOfFour = [[4, 4, 4, 4]];

export function InversionChooser(context: EditorContext) {
  const { customDrill } = context;
  const { choice, setChoice, goOnTo, goBackTo } = useChoice(context, inversionChoice);
  const next = () => goOnTo(CustomDrillEditStep.Options);
  useStepNavigation(() => goBackTo(CustomDrillEditStep.ChordChooser), next);

  // Taken from the drill and not from the choice, so the chord buttons stay in place while chords
  // are toggled.
  const chords = getInvertibleChords(customDrill);
  const chordButtons = chords.map((chord) => (
    <ChordCircleButton
      key={chord}
      chord={chord}
      selected={choice.inverted.includes(chord)}
      onClick={() => setChoice(toggleInvertedChord(choice, chord, customDrill))}
    />
  ));
  // The list stores what is excluded, so the selected state is the reverse of membership. With 2
  // in the excluded list, button 2 is unselected while 1 and 3 are selected.
  const inversionButtons = getInversions(choice.inverted).map((inversion) => (
    <CircleButton
      key={inversion}
      text={String(inversion)}
      name={MusicItemNames.getChordInversionName(inversion, true)}
      selected={!choice.excluded.includes(inversion)}
      onClick={() => setChoice(toggleInversion(choice, inversion))}
    />
  ));
  // Built once because both layouts below show it, either alone or under its own title.
  const inversions = (
    <CustomDrillEditContent>
      <CircleButtonGrid buttons={inversionButtons} columns={rowsOfFour} />
    </CustomDrillEditContent>
  );
  // The inversion buttons still depend on choice.inverted in this case, although no chord button
  // is there to change it. The list must therefore already name the single chord when the step
  // opens.
  const hasOneChord = chords.length === 1;
  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={3}
        titleKey={hasOneChord ? "custom_drill_excluded_inversions" : "custom_drill_select_inversions"}
        staircaseMaxLengthPerLine={20}
        staircaseIdealNumberOfLines={4}
        horizontalLayout={!hasOneChord}
      />
      {hasOneChord ? (
        inversions
      ) : (
        <>
          <CustomDrillEditContent>
            <div className="InversionChooser__Chords">
              <CircleButtonGrid buttons={chordButtons} columns={rowsOfFour} />
            </div>
          </CustomDrillEditContent>
          <CollapsingRows shown={choice.inverted.length > 0}>
            <div className="InversionChooser__Excluded">
              <CustomDrillEditStepTitle
                context={context}
                titleKey="custom_drill_excluded_inversions"
                staircaseMaxLengthPerLine={32}
                staircaseIdealNumberOfLines={2}
              />
              {inversions}
            </div>
          </CollapsingRows>
        </>
      )}
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
