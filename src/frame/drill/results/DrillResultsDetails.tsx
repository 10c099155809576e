import { useState } from "react";
import type { TextKey } from "../../../core/texts/TextKey";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { useTexts } from "../../useTexts";
import { DrillResultsDetailsRow } from "./DrillResultsDetailsRow";
import { DrillResultsSection } from "./DrillResultsSection";
import { formatTime } from "./formatTime";
import type { Shortfall } from "./getShortfall";
import { listScoreDetails } from "./listScoreDetails";

interface DrillResultsDetailsProps {
  results: DrillResultsProps;
  shortfall: Shortfall;
}

/** Lists how the score came about. A click on a line explains it. */
export function DrillResultsDetails({ results, shortfall }: DrillResultsDetailsProps) {
  const { app, drillProps, scoring } = results;
  const { formatString } = useTexts(app);
  const [openRow, setOpenRow] = useState<string>();

  const limit = formatTime(drillProps, scoring.timeLimit);
  const values = { stars: scoring.requiredStars, points: scoring.bonusPoints, limit };
  const text = (key: TextKey<"drill_results">) => formatString(key, "drill_results", values);
  const groups = listScoreDetails(results, shortfall);
  return (
    <DrillResultsSection title={text("drill_results_details_title")} text={text("drill_results_details_text")}>
      {groups.map((group) => (
        <div key={group[0]!.label} className="DrillResultsSection__Group">
          {group.map(({ label, value, explanation, isCritical = false }) => (
            <DrillResultsDetailsRow
              key={label}
              text={text(label)}
              data={value}
              emphasis={isCritical}
              explanation={text(explanation)}
              explanationShown={openRow === label}
              onClick={() => setOpenRow(openRow === label ? undefined : label)}
            />
          ))}
        </div>
      ))}
    </DrillResultsSection>
  );
}
