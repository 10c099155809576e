import { useLayoutEffect, useRef, type ReactNode } from "react";
import type { ColoredEntry } from "../../account/leaderboards/LeaderboardHelper";
import type { AppId } from "../../core/AppId";
import { HeaderMenu } from "../../frame/header/HeaderMenu";
import { ReloadScreenButton } from "../../frame/header/ReloadScreenButton";
import { titleId } from "../../frame/header/screenName";
import { useScrollObserver } from "../../frame/navigation/useScrollObserver";
import { LeaderboardTopRank } from "./leaderboardEntries";
import "./LeaderboardFlexibleHeader.css";
import { leaderboardHeaderShape } from "./leaderboardHeaderShape";
import { contentClassName } from "../../frame/contentArea";

interface LeaderboardFlexibleHeaderProps {
  app: AppId;
  title: string;
  /** The best first; places that nobody holds are missing. */
  topThree: readonly ColoredEntry[];
  /** Stays in sight under the title however far the list is scrolled. */
  userRow?: ReactNode;
}

/** The title over the three best, who give way to the list as it is scrolled. */
export function LeaderboardFlexibleHeader({ app, title, topThree, userRow }: LeaderboardFlexibleHeaderProps) {
  const [rank1, rank2, rank3] = topThree;
  return (
    <header className="LeaderboardFlexibleHeader" ref={useShape(Boolean(userRow))}>
      <div className="LeaderboardFlexibleHeader__Zone">
        <LeaderboardWave />
      </div>
      <TrophyIcon />
      <h1 id={titleId} className="LeaderboardFlexibleHeader__Title">
        {title}
      </h1>
      <HeaderMenu app={app} color="inherit" refreshIcon={<ReloadScreenButton />} />
      <ol className="LeaderboardFlexibleHeader__TopThree">
        <LeaderboardTopRank rank={1} entry={rank1} variant="big" />
        <LeaderboardTopRank rank={2} entry={rank2} variant="small" />
        <LeaderboardTopRank rank={3} entry={rank3} variant="small" />
      </ol>
      {userRow && <div className="LeaderboardFlexibleHeader__UserRow">{userRow}</div>}
    </header>
  );
}

/** Keeps the shape in style variables, past React: a redraw would come a frame after the scrolling. */
function useShape(hasUserRow: boolean) {
  const header = useRef<HTMLElement>(null);
  const scroll = useRef({ offset: 0, scrollBarWidth: 0 });
  const reshape = () => {
    const { offset, scrollBarWidth } = scroll.current;
    const shape = { ...leaderboardHeaderShape(offset, hasUserRow), scrollBarWidth };
    for (const [name, value] of Object.entries(shape)) header.current?.style.setProperty(`--${name}`, `${value}`);
  };
  useLayoutEffect(reshape);
  const follow = (content: Element) => {
    const scrollBarWidth = content.getBoundingClientRect().width - content.clientWidth;
    scroll.current = { offset: content.scrollTop, scrollBarWidth };
    reshape();
  };
  useScrollObserver(contentClassName, follow, follow, follow);
  return header;
}

const LeaderboardWave = () => (
  <svg className="LeaderboardWave" viewBox="0 0 865 67.6" preserveAspectRatio="none" aria-hidden="true">
    <path d="M0 0H865V67.6C720 67.6 650 20 432.5 20S145 67.6 0 67.6Z" />
  </svg>
);

const TrophyIcon = () => (
  <svg className="LeaderboardFlexibleHeader__Icon" viewBox="0 0 64 64" aria-hidden="true">
    <path d="M18 8H46V24A14 14 0 0 1 35 37.7V47H41A3 3 0 0 1 44 50V56H20V50A3 3 0 0 1 23 47H29V37.7A14 14 0 0 1 18 24Z" />
    <path
      d="M19 14H9.5V19A11 11 0 0 0 21 30M45 14H54.5V19A11 11 0 0 1 43 30"
      fill="none"
      stroke="currentColor"
      strokeWidth="3.5"
      strokeLinejoin="round"
    />
  </svg>
);
