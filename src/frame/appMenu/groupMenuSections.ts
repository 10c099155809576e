import { AppSection } from "../../core/AppSection";
import type { HomeSection } from "../navigation/useHomeSections";

const tellsOfResults = (section: HomeSection) =>
  section === AppSection.Achievements || section === AppSection.Leaderboards;

/** Achievements and leaderboards, where they stand side by side, are set apart from what is played. */
export function groupMenuSections(sections: readonly HomeSection[]): HomeSection[][] {
  let group: HomeSection[] = [];
  const groups = [group];
  for (const section of sections) {
    group.push(section);
    if (group.slice(-2).filter(tellsOfResults).length === 2) {
      const pair = group.splice(-2);
      group = [];
      groups.push(pair, group);
    }
  }
  return groups.filter(({ length }) => length > 0);
}
