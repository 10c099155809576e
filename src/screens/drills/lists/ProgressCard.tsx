import type { AppId } from "../../../core/AppId";
import { getPath } from "../../../core/appPaths";
import { Card } from "../../../frame/cards/Card";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../frame/useTexts";

interface ProgressCardProps {
  app: AppId;
  number?: string;
  title: string;
  text?: string;
  imagePath?: string;
  /** Percentage of the drills that are done. */
  completion: number;
  /** Percentage of the drills that are done with five stars. */
  fiveStars: number;
  tint: string;
  locked: boolean;
  /** Below the app. */
  path: string;
}

/** A level or chapter and how far the user has come in it. A locked one can be looked into all the same. */
export function ProgressCard({ app, completion, fiveStars, path, ...card }: ProgressCardProps) {
  const { getString } = useTexts();
  const navigate = useAppNavigate();
  return (
    <Card
      {...card}
      smallImage
      progression={completion}
      progressionTag={fiveStars === 100 ? getString("card_perfect", "general", app) : undefined}
      onClick={() => navigate(getPath(app, path))}
    />
  );
}
