import { memo, useEffect, useRef } from "react";
import { useStore } from "zustand";
import type { ColoredEntry } from "../../account/leaderboards/LeaderboardHelper";
import type { LeaderboardLoader } from "../../account/leaderboards/LeaderboardLoader";
import { Spinner } from "../../frame/Spinner";
import { useTexts } from "../../frame/useTexts";
import { LeaderboardRow } from "./leaderboardEntries";
import "./LeaderboardList.css";
import { LoadingFailure } from "./LoadingFailure";

/** All ranks from the fourth on, as far as the user cares to scroll. */
export function LeaderboardList({ loader }: { loader: LeaderboardLoader }) {
  const { getString } = useTexts();
  const { pages, status } = useStore(loader.store);
  const isEmpty = status === "reachedEnd" && pages.length === 0;
  const list = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // The header's switch vanishes once pressed, and without a focus the keys scroll nothing.
    const hasLostFocus = status === "loading" && document.activeElement === document.body;
    if (hasLostFocus) list.current?.closest("main")?.focus({ preventScroll: true });
  }, [status]);
  return (
    <div className="LeaderboardList" ref={list}>
      <div role="list">
        {pages.map((entries, index) => (
          <Page key={index} entries={entries} skipped={index === 0 ? 3 : 0} />
        ))}
      </div>
      {status === "waiting" && pages.length > 0 && <LastRows key={pages.length} loader={loader} />}
      <div className="LeaderboardList__End">
        {status === "loading" && <Spinner />}
        {/* Not tried again unasked: the last rows are still in sight, and would ask without end. */}
        {status === "failed" && (
          <LoadingFailure text={getString("error_loading_data", "dialogs")} onRetry={() => void loader.loadMore()} />
        )}
        {isEmpty && getString("leaderboards_empty", "general")}
      </div>
    </div>
  );
}

/** Drawn once, however many pages follow. */
const Page = memo(function Page({ entries, skipped }: { entries: readonly ColoredEntry[]; skipped: number }) {
  const shown = entries.slice(skipped);
  return (
    <div className="LeaderboardList__Page" style={{ "--rows": shown.length }}>
      {shown.map((entry, index) => (
        <LeaderboardRow key={index} entry={entry} />
      ))}
    </div>
  );
});

/** Lies over all the last rows, because a jump to the end would pass a single one unseen. */
function LastRows({ loader }: { loader: LeaderboardLoader }) {
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const observer = new IntersectionObserver((changes) => {
      if (changes.some((change) => change.isIntersecting)) void loader.loadMore();
    });
    observer.observe(element.current!);
    return () => observer.disconnect();
  }, [loader]);
  return <div className="LeaderboardList__LastRows" ref={element} />;
}
