/*
 * Draws the slider for the number of questions and, below it, the scoring rows that collapse when
 * that number is 0. Zero questions stands for a drill without end, and the slider shows it as one
 * extra place below the smallest real number. Limits come from getScoringRanges and are worked out
 * anew at each render, since they depend on the number of questions just chosen. Changes go back
 * through updateState under the same key that the value was read from.
 */
import { AppId } from "../../../../core/AppId";
import type { TextKey } from "../../../../core/texts/TextKey";
import { Icon } from "../../../../frame/icons/Icon";
import { pen } from "../../../../frame/icons/pen";
import { SliderOption } from "../../../../frame/options/SliderOption";
import { useTexts } from "../../../../frame/useTexts";
import type { CommonOptions } from "../../../../training/editor/DrillOptions";
import { getScoringRanges } from "../../../../training/editor/scoringConstraints";
import { isPrecisionMode } from "../../../../training/editor/scoringOptions";
import type { EditorContext } from "../EditorContext";
import { CollapsingRows, FlagRow, SliderRow } from "./optionRows";
import type { OptionsStep } from "./useDrillOptions";

interface ScoringRowsProps {
  context: EditorContext;
  options: OptionsStep<CommonOptions>;
}

/** The number of questions and, for a drill with an end, how it is scored. */
export function ScoringRows({ context, options }: ScoringRowsProps) {
  // The limits are based on stored where the context has it, and on customDrill otherwise. The
  // default steps in for undefined only, not for null.
  const { app, customDrill, customProgram, stored = customDrill } = context;
  const { values, updateState } = options;
  const { getString } = useTexts(app);
  const ranges = getScoringRanges(stored, values.questions);
  // Changes only the texts of the time limit and bonus rows. The values behind them keep the same
  // keys in both modes.
  const isPrecision = isPrecisionMode(customDrill);
  /** The place of the slider that stands for a drill without end, which no program has. */
  const unlimited = ranges.questions.min - 1;

  const text = (key: TextKey<"custom_drills">) => getString(key, "custom_drills");
  // The key picks both the limits and the value, so a slider can't be drawn with the range of
  // another option. Called as a plain function and not used as a component: a component made anew
  // at each render would be remounted each time, and a slider would be lost in mid-drag. A null
  // value makes SliderRow show nothing.
  const slider = (key: keyof typeof ranges, title: TextKey<"custom_drills">, description: TextKey<"custom_drills">) => (
    <SliderRow
      title={text(title)}
      description={text(description)}
      {...ranges[key]}
      value={values[key]}
      onChange={(value) => updateState(key, value)}
    />
  );
  // If the smallest number were 5, unlimited would be 4: a stored 0 is shown at place 4, and
  // moving the slider there stores 0 again, while 5 and above are stored as they are. In a program
  // the slider starts at 5, so that place can't be reached. The switch for the forced time limit
  // is disabled without a program, and also in one whose required stars are 0.
  return (
    <>
      <SliderOption
        title={text("custom_drill_number_of_questions_title")}
        description={text(
          customProgram ? "custom_drill_number_of_questions_desc_finite" : "custom_drill_number_of_questions_desc",
        )}
        min={customProgram ? ranges.questions.min : unlimited}
        max={ranges.questions.max}
        value={values.questions || unlimited}
        displayLabel
        overrideValueLabels={{ [unlimited]: text("custom_drill_unlimited_questions") }}
        valueSign={values.questions === 0 && <UnlimitedIcon />}
        onChange={(questions) => updateState("questions", questions > unlimited ? questions : 0)}
      />
      <CollapsingRows shown={values.questions > 0}>
        {slider(
          "maxWrongAnswers_4stars",
          "custom_drill_max_wrong_answers_4stars_title",
          "custom_drill_max_wrong_answers_4stars_desc",
        )}
        {slider(
          "maxWrongAnswers_3stars",
          "custom_drill_max_wrong_answers_3stars_title",
          "custom_drill_max_wrong_answers_3stars_desc",
        )}
        {slider(
          "maxWrongAnswers_2stars",
          "custom_drill_max_wrong_answers_2stars_title",
          "custom_drill_max_wrong_answers_2stars_desc",
        )}
        {slider("pointsPerAnswer", "custom_drill_points_per_answer_title", "custom_drill_points_per_answer_desc")}
        {isPrecision
          ? slider("timeLimit", "custom_drill_time_limit_precision_title", "custom_drill_time_limit_precision_desc")
          : slider("timeLimit", "custom_drill_time_limit_title", "custom_drill_time_limit_desc")}
        {app === AppId.KIV
          ? slider(
              "bonusPointsPerMs",
              "custom_drill_bonus_points_title",
              isPrecision ? "custom_drill_bonus_points_precision_desc" : "custom_drill_bonus_points_desc",
            )
          : slider(
              "bonusPointsPerMs",
              "custom_drill_bonus_points_per_ms_title",
              "custom_drill_bonus_points_per_ms_desc",
            )}
        <FlagRow
          title={text("custom_drill_forced_time_limit_title")}
          description={text("custom_drill_forced_time_limit_desc")}
          value={values.forcedTimeLimit}
          disabled={!customProgram?.getRequiredStars()}
          onChange={(value) => updateState("forcedTimeLimit", value)}
        />
      </CollapsingRows>
    </>
  );
}

/** Drawn, because our fonts have no such character and not every machine has one to lend. */
const UnlimitedIcon = () => (
  <Icon>
    <path {...pen} d="M12 12C9.5 7 3.5 7.5 3.5 12S9.5 17 12 12S20.5 7.5 20.5 12S14.5 17 12 12Z" />
  </Icon>
);
