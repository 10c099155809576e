import type { NoteNaming } from "../../core/choices/NoteNaming";
import { NoteNameLengths } from "../../music/pitch/NoteNameLengths";

/** The size of all labels of a kind, in px: where one name is long, as "Соль" is, all are written smaller. */
export function fitNoteNames(sizePx: number, naming: NoteNaming, withAlterations = false): number {
  const room = withAlterations ? 4 : 3;
  const longest = NoteNameLengths.getMaximumLength(naming, withAlterations, false);
  return Math.trunc(sizePx * Math.min(1, room / longest));
}
