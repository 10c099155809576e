import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import type { TextKey } from "../../../core/texts/TextKey";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { useTexts } from "../../useTexts";
import { formatMeasuredTime, formatTime } from "./formatTime";
import type { Shortfall } from "./getShortfall";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";

interface DrillResultsFactsProps {
  results: DrillResultsProps;
  shortfall: Shortfall;
}

/** Shows how many answers were right, and how fast or how exact they were. */
export function DrillResultsFacts({ results, shortfall }: DrillResultsFactsProps) {
  const { app, drillProps, stats, scoring } = results;
  const { getString } = useTexts(app);
  const text = (key: TextKey<"drill_results">) => getString(key, "drill_results");

  // A quick drill of the ear or of the eye has no time to keep to.
  const hasTimeLimit = app === AppId.KIV || drillProps.type !== DrillMode.QuickCustomDrill;
  const isTooSlow = hasTimeLimit && stats.averageResponseTime > scoring.timeLimit;
  const emphasis = (isCritical: boolean) => (isCritical ? "DrillResultsEmphasis" : undefined);
  return (
    <dl className="DrillResults__Facts">
      <div>
        <dt>{text("drill_results_correct_answers")}</dt>
        <dd>
          <span className={emphasis(shortfall.questionsToRequiredStars > 0)}>{stats.numberOfCorrectQuestions}</span>/
          {stats.numberOfQuestions}
        </dd>
      </div>
      <div>
        <dt>
          {text(
            isMeasuredInPrecision(drillProps)
              ? "drill_results_average_precision"
              : "drill_results_average_response_time",
          )}
        </dt>
        <dd>
          <span className={emphasis(isTooSlow)}>
            {formatMeasuredTime(drillProps, stats, stats.averageResponseTime)}
          </span>
          {isTooSlow && ` / ${formatTime(drillProps, scoring.timeLimit)}`}
        </dd>
      </div>
    </dl>
  );
}
