import { AppSection } from "../../core/AppSection";

const tellsOfResults = (section: AppSection) =>
  section === AppSection.Achievements || section === AppSection.Leaderboards;

/** Achievements and leaderboards, where they stand side by side, are set apart from what is played. */
export function groupMenuSections(sections: readonly AppSection[]): AppSection[][] {
  let group: AppSection[] = [];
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
