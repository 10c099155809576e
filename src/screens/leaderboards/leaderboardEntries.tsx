import { useState } from "react";
import { LeaderboardHelper, type ColoredEntry } from "../../account/leaderboards/LeaderboardHelper";
import { formatGrouped } from "../../core/texts/formatNumbers";
import { formatScore } from "./formatScore";
import "./leaderboardEntries.css";

interface LeaderboardTopRankProps {
  rank: number;
  /** Absent while nobody holds the rank. */
  entry?: ColoredEntry;
  variant: "big" | "small";
}

export function LeaderboardTopRank({ rank, entry, variant }: LeaderboardTopRankProps) {
  return (
    <li className={`LeaderboardTopRank LeaderboardTopRank--${variant}`}>
      <Avatar entry={entry} />
      <span className="LeaderboardTopRank__Rank">{rank}</span>
      <bdi className="LeaderboardTopRank__Name">{entry?.userName || "-"}</bdi>
      <span className="LeaderboardTopRank__Score">{formatScore(entry?.score)}</span>
    </li>
  );
}

/** An item of a list, unless it has a `label` and stands alone. */
export function LeaderboardRow({ entry, label }: { entry: ColoredEntry; label?: string }) {
  return (
    <div className="LeaderboardRow" role={label ? "group" : "listitem"} aria-label={label}>
      <span className="LeaderboardRow__Rank">{formatGrouped(entry.rank)}</span>
      <Avatar entry={entry} />
      <bdi className="LeaderboardRow__Name">{entry.userName}</bdi>
      <span className="LeaderboardRow__Score">{formatScore(entry.score)}</span>
    </div>
  );
}

function Avatar({ entry }: { entry?: ColoredEntry }) {
  // A picture that its owner has replaced is gone from its address.
  const [missingUrl, setMissingUrl] = useState<string>();
  const url = entry?.userAvatar;
  return (
    <span className="LeaderboardAvatar" style={{ backgroundColor: entry?.color }} aria-hidden>
      {url && url !== missingUrl ? (
        <img src={url} alt="" loading="lazy" onError={() => setMissingUrl(url)} />
      ) : (
        LeaderboardHelper.getInitial(entry?.userName ?? "")
      )}
    </span>
  );
}
