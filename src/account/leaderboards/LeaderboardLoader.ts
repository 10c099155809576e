import { createStore } from "zustand/vanilla";
import { APIStatus } from "../../../protocol/APIStatus";
import type { LeaderboardEntry } from "../../../protocol/backendRecords";
import type { AppId } from "../../core/AppId";
import type { User } from "../../core/stores/User";
import { dataOf, type APIAnswer } from "../api/APIAnswer";
import { APIClient } from "../api/APIClient";
import { LeaderboardsManager } from "../scores/LeaderboardsManager";
import { LeaderboardHelper, type ColoredEntry } from "./LeaderboardHelper";
import type { Leaderboard } from "./LeaderboardPlace";

const PAGE_SIZE = 50;

export interface LeaderboardQuery extends Leaderboard {
  readonly app: AppId;
  readonly user: User;
  readonly withUserRank: boolean;
}

interface LeaderboardState {
  readonly userRank?: LeaderboardEntry;
  readonly pages: readonly (readonly ColoredEntry[])[];
  /** "waiting": there is more, and nobody has asked for it yet. */
  readonly status: "waiting" | "loading" | "failed" | "reachedEnd";
}

/** Fetches one leaderboard page by page. For another one, or a fresh look at the same, a new loader is made. */
export class LeaderboardLoader {
  readonly store = createStore<LeaderboardState>(() => ({ pages: [], status: "waiting" }));
  private readonly query: LeaderboardQuery;

  constructor(query: LeaderboardQuery) {
    this.query = query;
  }

  /** Loads the next page, or tries again. */
  async loadMore(): Promise<void> {
    const { pages, status } = this.store.getState();
    if (status === "loading" || status === "reachedEnd") return;
    this.store.setState({ status: "loading" });
    try {
      if (pages.length === 0) {
        // Whoever comes straight from a drill wants to see where that has put them.
        await LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible();
        if (this.query.withUserRank) await this.loadUserRank();
      }
      await this.loadPage(pages.length + 1);
    } catch {
      this.store.setState({ status: "failed" });
    }
  }

  private async loadUserRank(): Promise<void> {
    const { user, app } = this.query;
    const userRank = readAnswer(await APIClient.getLeaderboardUserRank(this.query, { user, app }));
    this.store.setState({ userRank });
  }

  private async loadPage(number: number): Promise<void> {
    const { user, app } = this.query;
    const request = { page: number, resultsPerPage: PAGE_SIZE };
    const page = readAnswer(await APIClient.getLeaderboardDataPage(this.query, request, { user, app }));
    const entries = page?.entries.map((entry) => ({ ...entry, color: LeaderboardHelper.getRandomEntryColor() }));
    this.store.setState(({ pages }) => ({
      pages: entries ? [...pages, entries] : pages,
      status: page && page.pageNumber < page.totalPages ? "waiting" : "reachedEnd",
    }));
  }
}

/** Nothing for a user without a rank and a page beyond the end. Throws when the server refuses. */
function readAnswer<Data>(answer: APIAnswer<Data>): Data | undefined {
  return answer.status === APIStatus.DataNotFound ? undefined : dataOf(answer);
}
