import type { ReactNode } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { getPath } from "../../../core/appPaths";
import { TransientStore } from "../../../core/stores/TransientStore";
import { formatGrouped } from "../../../core/texts/formatNumbers";
import { ContentLayout } from "../../../frame/ContentLayout";
import { ScoreIcon } from "../../../frame/icons/ScoreIcon";
import { ListOfCards } from "../../../frame/cards/ListOfCards";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../frame/useTexts";

interface DrillListPageProps {
  app: AppId;
  title: string;
  /** A smaller line above the title. */
  subtitle?: string;
  color: string;
  /** The address of the header's picture. */
  imagePath: string;
  /** The points for all that the page leads to, and the path below the app where they are compared with others. */
  score?: { points: number; leaderboard: string };
  /** The cards. */
  children: ReactNode;
}

/** A picture, a title, and cards to choose from: every step from an app's home to a drill. */
export function DrillListPage({ app, title, subtitle, color, imagePath, score, children }: DrillListPageProps) {
  const { formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  const scoreHeader = score && {
    rightText: formatString("score", "general", { score: formatGrouped(score.points) }, app),
    rightTextIcon: <ScoreIcon />,
    onRightTextClick: () => navigate(getPath(app, score.leaderboard)),
  };
  return (
    <ContentLayout app={app} flexibleHeaderProps={{ app, title, subtitle, color, imagePath, theme, ...scoreHeader }}>
      <ListOfCards>{children}</ListOfCards>
    </ContentLayout>
  );
}
