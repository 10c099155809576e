import type { AppId } from "../../../core/AppId";
import { formatPercent } from "../../../core/texts/formatNumbers";
import { getAppThemedColor } from "../../../core/theme/appColors";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { Achievement } from "../../../drills/achievements/Achievement";
import { Achievements } from "../../../drills/achievements/Achievements";
import "./AchievementIcon.css";
import { ArcPath } from "./ArcPath";

const size = 80;
const lineWidth = 2.5;

interface AchievementIconProps {
  app: AppId;
  id: Achievement;
  unlocked: boolean;
  /** Percentage of the way to it; absent where there are no steps to count, or none left. */
  progression?: number;
  theme: ThemeMode;
}

/** The badge of an achievement: pale until it is earned, with a ring that closes on the way there. */
export function AchievementIcon({ app, id, unlocked, progression, theme }: AchievementIconProps) {
  return (
    <div className={`AchievementIcon ${unlocked ? "" : "AchievementIcon--locked"}`}>
      <img src={Achievements.getAchievementImageUrl(app, id)} alt="" width={size} height={size} />
      {progression !== undefined && <div className="AchievementIcon__Percentage">{formatPercent(progression)}</div>}
      {progression !== undefined && progression > 0 && (
        <svg className="AchievementIcon__Ring" width={size} height={size} aria-hidden="true">
          <path
            d={ArcPath.describeArc(size / 2, size / 2, (size - lineWidth) / 2, 0, (progression * 360) / 100)}
            fill="none"
            stroke={getAppThemedColor(app, theme, "Main")}
            strokeWidth={lineWidth}
          />
        </svg>
      )}
    </div>
  );
}
