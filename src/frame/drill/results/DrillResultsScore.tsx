import { DrillMode } from "../../../core/DrillMode";
import type { TextKey } from "../../../core/texts/TextKey";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { useTexts } from "../../useTexts";
import { CountUp } from "./CountUp";
import { getBaseScore } from "./listScoreDetails";

/** The points, added up before the user's eyes: what the answers earned, then the bonus, then the sum. */
export function DrillResultsScore({ results }: { results: DrillResultsProps }) {
  const { app, drillProps, stats, highScore } = results;
  const { getString } = useTexts(app);
  const text = (key: TextKey<"drill_results">) => getString(key, "drill_results");
  const isArcade = drillProps.type === DrillMode.Arcade;
  const hasBonus = stats.timeBonus > 0;
  const totalDelayMs = hasBonus ? 2000 : 1000;
  const badgeDelayMs = isArcade ? 1000 : totalDelayMs + 1000;

  const badge = highScore && (
    <div className="DrillResults__HighScoreBadge" style={{ animationDelay: `${badgeDelayMs}ms` }}>
      <span>{text("drill_results_new_high_score_l1")}</span> <span>{text("drill_results_new_high_score_l2")}</span>
    </div>
  );
  return (
    <div className={`DrillResults__Score ${isArcade ? "DrillResults__Score--arcade" : ""}`}>
      <div className="DrillResults__ScoreRow">
        {text("drill_results_score")}
        <CountUp value={getBaseScore(results)} />
      </div>
      {!isArcade && (
        <div className="DrillResults__ScoreRow">
          {text("drill_results_time_bonus")}
          <CountUp value={Math.max(0, stats.timeBonus)} delayMs={1000} />
        </div>
      )}
      {isArcade ? (
        badge
      ) : (
        <div className="DrillResults__TotalRow">
          {badge}
          <CountUp value={stats.score} delayMs={totalDelayMs} />
        </div>
      )}
    </div>
  );
}
