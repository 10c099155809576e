import type { AppId } from "../../../core/AppId";
import { getPath } from "../../../core/appPaths";
import { buildStringForDisplay } from "../../../core/texts/displayMarkup";
import { Card } from "../../../frame/cards/Card";
import { DrillTypeIcon, type DrillTypeIconId } from "../../../frame/icons/DrillTypeIcon";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../frame/useTexts";
import { useLockedDrillDialog } from "./useLockedDrillDialog";

interface DrillCardProps {
  app: AppId;
  number: string;
  title: string;
  /** As written in the texts, with the marks of raised figures and signs. */
  text: string;
  /** Absent where none can be earned. */
  stars?: number;
  score: number;
  tint?: string;
  icon: DrillTypeIconId;
  locked?: boolean;
  /** Below the app. */
  path: string;
  /** Below the app, where each drill has a leaderboard of its own. */
  leaderboard?: string;
}

/** A drill, what it asks and what the user has earned in it. */
export function DrillCard({ app, text, icon, locked = false, path, leaderboard, ...card }: DrillCardProps) {
  const { getString } = useTexts();
  const navigate = useAppNavigate();
  const explainLock = useLockedDrillDialog();
  return (
    <Card
      {...card}
      text={buildStringForDisplay(text)}
      scoreLabel={getString("score_text_only", "general", app)}
      onScoreClick={leaderboard === undefined ? undefined : () => navigate(getPath(app, leaderboard))}
      rightIcon={<DrillTypeIcon type={icon} />}
      locked={locked}
      onClick={() => (locked ? explainLock() : navigate(getPath(app, path)))}
    />
  );
}
