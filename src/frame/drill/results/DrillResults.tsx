import { useEffect, useRef, useState } from "react";
import { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { DrillMode } from "../../../core/DrillMode";
import type { TextKey } from "../../../core/texts/TextKey";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { useTexts } from "../../useTexts";
import "./DrillResults.css";
import { ArcadeIcon } from "./ArcadeIcon";
import { CarbonCopyInvitation } from "./CarbonCopyInvitation";
import { DrillResultsButtons } from "./DrillResultsButtons";
import { DrillResultsDetails } from "./DrillResultsDetails";
import { DrillResultsFacts } from "./DrillResultsFacts";
import { DrillResultsScore } from "./DrillResultsScore";
import { DrillResultsStars } from "./DrillResultsStars";
import { DrillResultsStatistics } from "./DrillResultsStatistics";
import { getDrillResultsMessage } from "./getDrillResultsMessage";
import { getShortfall } from "./getShortfall";

/** The end of a drill: how it went, what it earned, and where to go from here. */
export function DrillResults(results: DrillResultsProps) {
  const { app, drillProps, accentColor, stats } = results;
  const { formatString } = useTexts(app);
  const [isLucky] = useState(() => Math.random() < 0.5);
  const page = useRef<HTMLDivElement>(null);
  // A user of the keys reads on with them, and the Tab key leads to the buttons here, not to the main menu.
  useEffect(() => {
    // A reading also ends behind an open menu, which would no longer hear its keys.
    const isElsewhere = document.activeElement?.closest("[role=menu], [role=dialog]:not([inert])");
    if (!isElsewhere) page.current?.focus({ preventScroll: true });
  }, []);

  const shortfall = getShortfall(results);
  const message = getDrillResultsMessage(results, shortfall, isLucky);
  const say = (key: TextKey<"drill_results">) => formatString(key, "drill_results", { stars: message.stars ?? 0 });
  return (
    <div
      ref={page}
      className="DrillResults"
      role="group"
      aria-labelledby="results-title results-text"
      tabIndex={-1}
      style={{ "--accent": accentColor }}
    >
      <div className="DrillResults__Background">
        <img src={getImageUrl("app_icon_background.svg", app)} alt="" />
      </div>
      <section className="DrillResults__Summary">
        {drillProps.type === DrillMode.Arcade && <ArcadeIcon />}
        <h2 id="results-title" className="DrillResults__Title">
          {say(message.title)}
        </h2>
        {message.text && (
          <p id="results-text" className="DrillResults__Text">
            {say(message.text)}
          </p>
        )}
        {stats.stars > 0 && <DrillResultsStars stars={stats.stars} />}
        <DrillResultsScore results={results} />
        <DrillResultsFacts results={results} shortfall={shortfall} />
        {results.app === AppId.KIV && results.carbonCopyCustomDrill && (
          <CarbonCopyInvitation drill={results.carbonCopyCustomDrill} />
        )}
        <DrillResultsButtons results={results} />
      </section>
      <DrillResultsDetails results={results} shortfall={shortfall} />
      {results.app !== AppId.KIV && <DrillResultsStatistics results={results} />}
    </div>
  );
}
