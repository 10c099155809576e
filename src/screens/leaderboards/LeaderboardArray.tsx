import ButtonBase from "@mui/material/ButtonBase";
import { useId, type ReactNode } from "react";
import { getImageUrl } from "../../core/appPaths";
import { formatGrouped } from "../../core/texts/formatNumbers";
import { RichText } from "../../frame/RichText";
import { useTexts } from "../../frame/useTexts";
import "./LeaderboardArray.css";

interface LeaderboardArrayProps {
  title: string;
  subtitle?: string;
  score?: number;
  /** Called for a click on the title, which can be clicked only when there is a score. */
  onClick?: () => void;
  leftColumnTitle: string;
  isCustomProgramLeaderboard?: boolean;
  /** With a column of stars in the middle. */
  is3Cols?: boolean;
  /** Takes the place of the table when its rows could not be loaded. */
  failure?: ReactNode;
  /** `LeaderboardArrayRow`s. */
  children: ReactNode;
}

/** A table of scores in a frame, for a dark background. */
export function LeaderboardArray(props: LeaderboardArrayProps) {
  const { title, subtitle, score, onClick, leftColumnTitle, isCustomProgramLeaderboard, is3Cols, failure, children } =
    props;
  const { getString, formatString } = useTexts();
  const titleId = useId();
  const heading = (
    <>
      <span className="LeaderboardArray__Title" id={titleId} dir="auto">
        {title}
      </span>
      {subtitle && <span dir="auto">{subtitle}</span>}
      {score !== undefined && (
        <span>
          <RichText markup={formatString("score", "general", { score: `<b>${formatGrouped(score)}</b>` })} />
        </span>
      )}
    </>
  );
  const strip = (part: string) => `url("${getImageUrl(`leaderboard_array/${is3Cols ? 3 : 2}cols${part}.png`)}")`;
  const kind = isCustomProgramLeaderboard ? "customProgramLeaderboard" : "classicLeaderboard";
  const scoreTitle = isCustomProgramLeaderboard ? "custom_program_leaderboard_score" : "leaderboards_array_score";
  return (
    <section className={`LeaderboardArray LeaderboardArray--${kind} ${is3Cols ? "LeaderboardArray--3cols" : ""}`}>
      <h2 className="LeaderboardArray__Heading">
        {score !== undefined && onClick ? <ButtonBase onClick={onClick}>{heading}</ButtonBase> : <span>{heading}</span>}
      </h2>
      {failure ?? (
        <div
          className="LeaderboardArray__Frame"
          style={{ backgroundImage: ["_top", "", "_bottom"].map(strip).join(", ") }}
        >
          <table className="LeaderboardArray__Array" aria-labelledby={titleId}>
            <thead>
              <tr>
                <th>{leftColumnTitle}</th>
                {is3Cols && <th>{getString("custom_program_leaderboard_stars", "general")}</th>}
                <th>{getString(scoreTitle, "general")}</th>
              </tr>
            </thead>
            <tbody>{children}</tbody>
          </table>
        </div>
      )}
    </section>
  );
}
