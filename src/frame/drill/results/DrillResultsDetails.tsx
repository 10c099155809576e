import { useState } from "react";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { useTexts } from "../../useTexts";
import { DrillResultsDetailsRow } from "./DrillResultsDetailsRow";
import { DrillResultsSection } from "./DrillResultsSection";
import type { Shortfall } from "./getShortfall";
import { listScoreDetails } from "./listScoreDetails";

interface DrillResultsDetailsProps {
  results: DrillResultsProps;
  shortfall: Shortfall;
}

/** How the score came about. A click on a line explains it. */
export function DrillResultsDetails({ results, shortfall }: DrillResultsDetailsProps) {
  const { app, scoring } = results;
  const { formatString } = useTexts();
  const [openRow, setOpenRow] = useState<string>();

  const values = { stars: scoring.requiredStars, points: scoring.bonusPoints };
  const text = (name: string) => formatString(`drill_results_details_${name}`, "drill_results", values, app);
  const groups = listScoreDetails(results, shortfall);
  return (
    <DrillResultsSection title={text("title")} text={text("text")}>
      {groups.map((group) => (
        <div key={group[0]!.name} className="DrillResultsSection__Group">
          {group.map(({ name, value, explanation, isCritical = false }) => (
            <DrillResultsDetailsRow
              key={name}
              text={text(name)}
              data={value}
              emphasis={isCritical}
              explanation={text(`helpers_${explanation}`)}
              explanationShown={openRow === name}
              onClick={() => setOpenRow(openRow === name ? undefined : name)}
            />
          ))}
        </div>
      ))}
    </DrillResultsSection>
  );
}
