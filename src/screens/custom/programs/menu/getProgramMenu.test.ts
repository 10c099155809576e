/*
 * Checks which entries a program's screen adds to the usual menu, for creators and for members, in
 * lists and on leaderboards.
 */
import { expect, test } from "vitest";
import { ContextMenuConfiguration } from "../../../../core/menuActions";
import { getProgramMenu, type ProgramMenuFacts } from "./getProgramMenu";

const creator = "invite remove_user edit_program delete_program";

test.each<Partial<ProgramMenuFacts> & { entries: string }>([
  { entries: `${creator} enter_edit_mode leaderboard reset_scores` },
  { hasScoring: false, hasLeaderboards: false, canPaste: true, entries: `${creator} enter_edit_mode` },
  { hasLeaderboards: false, isEditing: true, entries: `${creator} exit_edit_mode select_all reset_scores` },
  { isEditing: true, canPaste: true, entries: `${creator} exit_edit_mode select_all paste leaderboard reset_scores` },
  { type: "leaderboards", isEditing: true, canPaste: true, entries: "reset_scores remove_user" },
  { isCreator: false, entries: "leave_program leaderboard reset_scores" },
  { isCreator: false, isEditing: true, canPaste: true, entries: "leave_program select_all leaderboard reset_scores" },
  { isCreator: false, type: "leaderboards", entries: "reset_scores" },
])("the menu adds $entries", ({ entries, ...facts }) => {
  // Each case names just what differs from a creator's list with scoring and leaderboards, because
  // the later spread wins.
  const usual = { isCreator: true, hasScoring: true, hasLeaderboards: true, isEditing: false, canPaste: false };
  const menu = getProgramMenu({ type: "chapters", ...usual, ...facts });
  // Entries of the default menu are taken out, so changes to it do not matter here. Comparing sets
  // leaves the order open, yet an entry too many fails as surely as a missing one.
  const added = Object.keys(menu).filter((action) => !(action in ContextMenuConfiguration.default()));
  expect(new Set(added)).toEqual(new Set(entries.split(" ")));
});
