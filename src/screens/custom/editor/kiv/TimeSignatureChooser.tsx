/*
 * Draws the step in which time signatures are chosen, as rows of toggle buttons under three
 * headings. The rows are cut by position from the shared list editorTimeSignatures, so layout and
 * headings both depend on that list's order. The chosen set comes from useChoice: a click computes
 * a new selection from the present one and hands it to setChoice, and the next render marks the
 * pressed buttons. Going forward leads to the rhythm elements, whether by step navigation or by
 * the button at the bottom.
 */
import ButtonBase from "@mui/material/ButtonBase";
import { useRhythmDisplayStyle } from "../../../../frame/canvas/useRhythmDisplayStyle";
import { useTexts } from "../../../../frame/useTexts";
import type { TimeSignature } from "../../../../music/rhythm/TimeSignature";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import {
  editorTimeSignatures,
  hasAllItsRhythms,
  isSelected,
  timeSignatureChoice,
  toggleTimeSignature,
} from "../../../../training/editor/kiv/timeSignatureChoice";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditContent, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import { useChoice } from "../useChoice";
import { useStepNavigation } from "../useStepNavigation";
import { getTimeSignatureButtonSelectedBackgroundColor } from "./timeSignatureButtonColor";
import "./TimeSignatureChooser.css";
import { TimeSignatureSign } from "./TimeSignatureSign";

const buttonHeight = 70;

/**
 * Takes the borders between rows, where each number ends one row and starts the next. For 12, 18,
 * 24 the rows are entries 12 to 17 and 18 to 23. One border more than the rows wanted is needed,
 * so a single number gives no row.
 */
const rowsFrom = (...starts: number[]) =>
  starts.slice(1).map((end, row) => editorTimeSignatures.slice(starts[row], end));

/**
 * The last border of a block is the first of the next, so no entry is skipped or shown twice. An
 * entry added to the list shifts what follows it under other headings, and one at position 39 or
 * later would not be drawn until the borders are extended.
 */
const blocks = [
  { titleKey: "custom_drill_simple_time_signatures", rows: rowsFrom(0, 6, 12) },
  { titleKey: "custom_drill_compound_time_signatures", rows: rowsFrom(12, 18, 24) },
  { titleKey: "custom_drill_asymmetric_time_signatures", rows: rowsFrom(24, 27, 31, 35, 39) },
] as const;

/**
 * Meters without regular beats get wider buttons, as their sign also has text beside the numbers.
 */
const getButtonWidth = (meter: TimeSignature) => (meter.hasRegularBeats() ? 42 : meter.isSingleDigit() ? 74 : 88);

export function TimeSignatureChooser(context: EditorContext) {
  const { app, customProgram, theme } = context;
  const { getString } = useTexts(app);
  const displayStyle = useRhythmDisplayStyle();
  const { choice: selection, setChoice, goOnTo, goBack } = useChoice(context, timeSignatureChoice);
  const next = () => goOnTo(CustomDrillEditStep.RhythmElements);
  // Shares next with the button at the bottom, so both ways forward behave alike.
  useStepNavigation(() => goBack(hasAllItsRhythms), next);

  const drawButton = (meter: TimeSignature) => (
    <ButtonBase
      key={meter.toString()}
      className="TimeSignatureButton"
      style={{ width: getButtonWidth(meter) }}
      aria-pressed={isSelected(selection, meter)}
      onClick={() => setChoice(toggleTimeSignature(selection, meter))}
    >
      <TimeSignatureSign timeSignature={meter} height={buttonHeight} displayStyle={displayStyle} theme={theme} />
    </ButtonBase>
  );
  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={2}
        titleKey="custom_drill_select_time_signatures"
        staircaseMaxLengthPerLine={20}
        staircaseIdealNumberOfLines={4}
        horizontalLayout
      />
      <CustomDrillEditContent>
        <div
          className="TimeSignatureChooser"
          style={{ "--selected": getTimeSignatureButtonSelectedBackgroundColor(customProgram, theme) }}
        >
          {blocks.map(({ titleKey, rows }) => (
            <section key={titleKey} className="CustomDrillsEdit__Block">
              <h3>{getString(titleKey, "custom_drills")}</h3>
              {rows.map((row, place) => (
                <div key={place} className="TimeSignatureButtonRow">
                  {row.map(drawButton)}
                </div>
              ))}
            </section>
          ))}
        </div>
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
