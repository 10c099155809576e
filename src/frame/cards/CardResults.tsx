import ButtonBase from "@mui/material/ButtonBase";
import { formatGrouped, formatPercent } from "../../core/texts/formatNumbers";
import { StarIcon } from "../icons/StarIcon";

export interface CardResultsProps {
  /** In percent. */
  progression?: number;
  progressionTag?: string;
  /** Of five. */
  stars?: number;
  score?: number;
  scoreLabel?: string;
  /** Makes the score a button of its own. */
  onScoreClick?: () => void;
}

/** The results of a drill or a chapter on its card: 0 is a result too. */
export function CardResults(props: CardResultsProps) {
  const { progression, progressionTag, stars, score, scoreLabel, onScoreClick } = props;
  const scoreText = (
    <>
      <em>{scoreLabel}</em> {score !== undefined && score > 0 ? formatGrouped(score) : "-"}
    </>
  );
  return (
    <>
      {progression !== undefined && (
        <div className="Card__Progression">
          <div className="Card__ProgressBar">
            <div style={{ width: `${progression}%` }} />
          </div>
          {formatPercent(progression)}
          {progressionTag && <span className="Card__ProgressionTag">{progressionTag}</span>}
        </div>
      )}
      {stars !== undefined && (
        <div className="Card__Stars" role="img" aria-label={`${stars} / 5`}>
          {[1, 2, 3, 4, 5].map((star) => (
            <StarIcon key={star} color={star <= stars ? "var(--tint)" : undefined} />
          ))}
        </div>
      )}
      {score !== undefined &&
        (onScoreClick ? (
          <ButtonBase className="Card__Score Card__Score--button" onClick={onScoreClick}>
            {scoreText}
          </ButtonBase>
        ) : (
          <div className="Card__Score">{scoreText}</div>
        ))}
    </>
  );
}
