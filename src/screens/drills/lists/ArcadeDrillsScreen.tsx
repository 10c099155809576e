import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppThemedColor } from "../../../core/theme/appColors";
import { ArcadeDrill } from "../../../drills/ArcadeDrill";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { describeArcadeDrill } from "./describeDrill";
import { DrillCard } from "./DrillCard";
import { DrillListPage } from "./DrillListPage";
import { listNumbers } from "../../../core/utils/listNumbers";

/** The arcade drills of an app. */
export function ArcadeDrillsScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(getAppDataStore(app), (data) => data.arcadeModeState);
  return (
    <DrillListPage
      app={app}
      title={getString("title_arcade", "titles", app)}
      color={getAppThemedColor(app, theme, "ActionBarArcade")}
      imagePath={getImageUrl("arcade_mode.jpg")}
      score={{ points: ArcadeDrill.getGlobalArcadeScore(app, state), leaderboard: "leaderboards/arcade" }}
    >
      {listNumbers(ArcadeDrill.getNumberOfDrills(app)).map((number) => (
        <DrillCard
          key={number}
          app={app}
          number={formatString("arcade_drill_number", "general", { number }, app)}
          {...describeArcadeDrill(new ArcadeDrill(app, number))}
          score={ArcadeDrill.getScore(app, number, state)}
          path={`arcade/${number}`}
          leaderboard={`leaderboards/arcade/${number}`}
        />
      ))}
    </DrillListPage>
  );
}
