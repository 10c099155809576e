/*
 * Lets the user pick scales from two columns of toggle buttons. The choice is a plain list of
 * scales without weights, and toggleScale computes the next list on each click. Moving on leads
 * straight to the options.
 */
import ButtonBase from "@mui/material/ButtonBase";
import { buildStringForDisplay } from "../../../../core/texts/displayMarkup";
import { RichText } from "../../../../frame/RichText";
import { getScaleMarkup } from "../../../../music/pitch/getScaleMarkup";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { offeredScales, scaleChoice, toggleScale } from "../../../../training/editor/zav/scaleChoice";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditContent, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import { useChoice } from "../useChoice";
import { useStepNavigation } from "../useStepNavigation";
import "./zavSteps.css";

/**
 * The first sixteen scales go to the left and the rest to the right, so 20 scales would be split
 * into 16 and 4. The split is made once on loading, which is enough because the offered scales do
 * not depend on the drill.
 */
const columns = [offeredScales.slice(0, 16), offeredScales.slice(16)];

export function ScaleChooser(context: EditorContext) {
  const { choice, setChoice, goOnTo, goBack } = useChoice(context, scaleChoice);
  const next = () => goOnTo(CustomDrillEditStep.Options);
  useStepNavigation(goBack, next);
  // The class shows the selection to the eye and aria-pressed tells it to assistive technology, so
  // both must use the same test. The column index is good enough as a key because the columns
  // never change their order.
  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={2}
        titleKey="custom_drill_select_scales"
        staircaseMaxLengthPerLine={18}
        staircaseIdealNumberOfLines={3}
        horizontalLayout
      />
      <CustomDrillEditContent>
        <div className="ListButtonColumns">
          {columns.map((scales, column) => (
            <div key={column} className="ListButtonColumn">
              {scales.map((scale) => (
                <ButtonBase
                  key={scale}
                  className={choice.includes(scale) ? "ListButton ListButton--selected" : "ListButton"}
                  aria-pressed={choice.includes(scale)}
                  onClick={() => setChoice(toggleScale(choice, scale))}
                >
                  <span>
                    <RichText markup={buildStringForDisplay(getScaleMarkup(scale))} />
                  </span>
                </ButtonBase>
              ))}
            </div>
          ))}
        </div>
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
