import type { LeaderboardEntry } from "../../../protocol/backendRecords";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import type { Texts } from "../../core/texts/getTexts";
import { randomInt } from "../../core/utils/chance";
import type { LeaderboardPlace } from "./LeaderboardPlace";

const LEADERBOARD_TITLE_SEPARATOR = " - ";
const AVATAR_COLORS = ["#b55559", "#f18870", "#77bd98", "#5e92a5"];

let lastRandomAvatarColor: string | undefined;

/** An entry with the colour on which its picture or its initial stands. */
export interface ColoredEntry extends LeaderboardEntry {
  readonly color: string;
}

/** The colour that the user has in the pages, when they reach that far. Entries name no account. */
export function findListedColor(
  pages: readonly (readonly ColoredEntry[])[],
  own: LeaderboardEntry,
): string | undefined {
  return pages.flat().find(({ rank, userName }) => rank === own.rank && userName === own.userName)?.color;
}

export const LeaderboardHelper = {
  getLeaderboardTitle({ type, first, second }: LeaderboardPlace, { getString, formatString }: Texts): string {
    if (type === LeaderboardNodeType.ArcadeMode) {
      return first
        ? formatString("arcade_drill_number", "general", { number: first })
        : getString("arcade_mode_title", "main");
    }
    const isEasy = type === LeaderboardNodeType.EasyMode;
    const mode = getString(isEasy ? "easy_mode_title" : "classic_mode_title", "main");
    if (!first) return mode;
    const number = second ? `${first}.${second}` : first;
    const part = formatString(isEasy || second ? "chapter_number" : "level_number", "general", { number });
    return mode + LEADERBOARD_TITLE_SEPARATOR + part;
  },

  getInitial(name: string): string {
    // By code points: half of an emoji is no character.
    const [initial = ""] = name;
    return initial.toUpperCase();
  },

  /** Never the same twice in a row. */
  getRandomEntryColor(): string {
    const colors = AVATAR_COLORS.filter((color) => color !== lastRandomAvatarColor);
    return (lastRandomAvatarColor = colors[randomInt(colors.length)]!);
  },
};
