import ButtonBase from "@mui/material/ButtonBase";
import { useId, useState } from "react";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { formatPercent } from "../../../core/texts/formatNumbers";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { RichText } from "../../RichText";
import { showSymbolName } from "../../showSymbolName";
import { useTexts } from "../../useTexts";
import { DrillResultsSection } from "./DrillResultsSection";
import "./DrillResultsStatistics.css";
import { listClefStatistics, listItemStatistics, type Counter } from "./listStatistics";

/** The results for each thing that was asked: in per cent or, after a click, in answers. */
export function DrillResultsStatistics({ results }: { results: Exclude<DrillResultsProps, { app: AppId.KIV }> }) {
  const { getString } = useTexts(results.app);
  const noteNames = useStore(SettingsStore, (state) => state[AppId.YOSK].noteNames);
  const [isInPercent, setIsInPercent] = useState(true);
  const textId = useId();

  const { app } = results;
  const items = app === AppId.ZAV ? listItemStatistics(results.items) : listClefStatistics(results.items, noteNames);
  const rowOf = (label: string, counter: Counter | undefined, className = "") => (
    <div key={label} className={`DrillResultsSection__Row ${className}`}>
      <span>
        <RichText markup={label} />
      </span>
      {formatCounter(counter, isInPercent)}
    </div>
  );
  return (
    <DrillResultsSection
      title={getString("drill_results_details_statistics_title", "drill_results")}
      text={getString("drill_results_details_statistics_text", "drill_results")}
      textId={textId}
    >
      {items.map(({ label, counter, subRows }) => (
        <div key={label} className="DrillResultsSection__Group">
          {rowOf(label, counter)}
          {subRows.map((row) =>
            rowOf(row.label, row.counter, `DrillResultsStatistics__SubRow DrillResultsStatistics__SubRow--${app}`),
          )}
        </div>
      ))}
      {/* Over the table, not around it, so that its lines can still be read one by one. */}
      <ButtonBase
        className="DrillResultsStatistics__Switch"
        aria-labelledby={textId}
        onMouseMove={showSymbolName}
        onClick={() => setIsInPercent(!isInPercent)}
      />
    </DrillResultsSection>
  );
}

function formatCounter(counter: Counter | undefined, isInPercent: boolean): string {
  if (!counter) return isInPercent ? "- %" : "-";
  const total = counter.right + counter.wrong;
  return isInPercent ? formatPercent((counter.right / total) * 100) : `${counter.right}/${total}`;
}
