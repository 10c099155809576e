import { useEffect, useMemo, useState } from "react";
import { useLocation, useParams } from "react-router";
import { useStore } from "zustand";
import { findListedColor, LeaderboardHelper } from "../../account/leaderboards/LeaderboardHelper";
import { LeaderboardLoader, type LeaderboardQuery } from "../../account/leaderboards/LeaderboardLoader";
import { hasSchoolLeaderboards, readLeaderboardPlace } from "../../account/leaderboards/LeaderboardPlace";
import { LeaderboardsManager } from "../../account/scores/LeaderboardsManager";
import { setLeaderboardsEnabled } from "../../account/scores/setLeaderboardsEnabled";
import { App } from "../../app/App";
import type { AppId } from "../../core/AppId";
import type { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import { displaySnack } from "../../core/snacks";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { SyncType } from "../../core/SyncType";
import { getTexts } from "../../core/texts/getTexts";
import { getAvatarColor } from "../../core/theme/appColors";
import { ContentLayout } from "../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../frame/ContentLayoutTheme";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { SwitchOption } from "../../frame/options/SwitchOption";
import { useTexts } from "../../frame/useTexts";
import { LeaderboardRow } from "./leaderboardEntries";
import { LeaderboardFlexibleHeader } from "./LeaderboardFlexibleHeader";
import { getLeaderboardHeaderHeight } from "./leaderboardHeaderShape";
import { LeaderboardList } from "./LeaderboardList";

/** The best users in a mode, a level, a chapter or an arcade drill: in the world, or at the user's school. */
export function Leaderboard({ app, type }: { app: AppId; type: LeaderboardNodeType }) {
  useAppRoute();
  const texts = useTexts(app);
  const { takesPart, isJoining, join } = useTakingPart(app);
  const user = useStore(DataStore, (state) => state.user);
  const prefersSchool = useStore(SettingsStore, (state) => state[app].displaySchoolLeaderboards);
  const school = prefersSchool && hasSchoolLeaderboards(user, app, type);
  const place = readLeaderboardPlace(app, type, useParams());
  const loader = useLoader({ ...place, app, user, school, withUserRank: takesPart });
  const { pages, userRank } = useStore(loader.store);

  const userRow =
    takesPart || school ? (
      userRank && (
        <LeaderboardRow
          entry={{ ...userRank, color: findListedColor(pages, userRank) ?? getAvatarColor(app) }}
          label={texts.getString("leaderboards_your_rank", "general")}
        />
      )
    ) : (
      <SwitchOption
        title={texts.getString("leaderboards_display_your_score_title", "general")}
        description={texts.getString("leaderboards_display_your_score_desc", "general")}
        value={isJoining}
        smallerDescription
        smallerPadding
        onChange={(enabled) => enabled && void join()}
      />
    );
  return (
    <ContentLayout
      app={app}
      contentBackground={ContentLayoutTheme.Leaderboard}
      flexibleHeaderHeight={getLeaderboardHeaderHeight(Boolean(userRow))}
      flexibleHeader={
        <LeaderboardFlexibleHeader
          app={app}
          title={LeaderboardHelper.getLeaderboardTitle(place, texts)}
          topThree={pages[0]?.slice(0, 3) ?? []}
          userRow={userRow}
        />
      }
    >
      <LeaderboardList loader={loader} />
    </ContentLayout>
  );
}

/** Starts over whenever the query changes, and at every new entry of the history, which the refresh button makes. */
function useLoader({ app, user, type, first, second, school, withUserRank }: LeaderboardQuery): LeaderboardLoader {
  const location = useLocation();
  const { loader } = useMemo(
    () => ({ location, loader: new LeaderboardLoader({ app, user, type, first, second, school, withUserRank }) }),
    [location, app, user, type, first, second, school, withUserRank],
  );
  const hasFailed = useStore(loader.store, (state) => state.status === "failed");
  useEffect(() => void loader.loadMore(), [loader]);
  useEffect(() => {
    // The user may have left the school on another device, or it may have given up this leaderboard.
    if (hasFailed && school) App.getAPIHelper().forceSync(SyncType.AccountOnly);
  }, [hasFailed, school]);
  return loader;
}

/** The setting changes at once, but the user takes part only when their scores have arrived. */
function useTakingPart(app: AppId) {
  const isEnabled = useStore(SettingsStore, (state) => state[app].leaderboards);
  const [isJoining, setIsJoining] = useState(false);
  const join = async () => {
    setIsJoining(true);
    const hasJoined = await setLeaderboardsEnabled(app, true);
    if (hasJoined && !(await LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible())) {
      displaySnack(getTexts(app).getString("error_loading_data", "dialogs"));
    }
    setIsJoining(false);
  };
  return { takesPart: isEnabled && !isJoining, isJoining, join };
}
