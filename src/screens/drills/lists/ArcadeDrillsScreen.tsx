import { useStore } from "zustand";
import { AppHelper } from "../../../app/AppHelper";
import type { AppId } from "../../../core/AppId";
import { AppUtils } from "../../../core/AppUtils";
import { TransientStore } from "../../../core/stores/TransientStore";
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
  const state = useStore(AppHelper.getAppDataStore(app), (data) => data.arcadeModeState);
  return (
    <DrillListPage
      app={app}
      title={getString("title_arcade", "titles", app)}
      color={AppUtils.getAppThemedColor(app, theme, "ActionBarArcade")}
      imagePath={AppUtils.getImageUrl("arcade_mode.jpg")}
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
