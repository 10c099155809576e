import { randomInt } from "../../core/utils/chance";
import { DisplayStyle } from "../../core/choices/DisplayStyle";
import type { StyleId } from "./NotationArtwork";
import type { NotationStyle } from "./NotationStyle";
import { NotesDisplayStyle } from "./NotesDisplayStyle";
import { RhythmDisplayStyle } from "./RhythmDisplayStyle";

const styleIds: Readonly<Record<Exclude<DisplayStyle, DisplayStyle.Random>, StyleId>> = {
  [DisplayStyle.Modern]: "modern",
  [DisplayStyle.Classic]: "classic",
  [DisplayStyle.Handwritten]: "handwritten",
  [DisplayStyle.Jazz]: "jazz",
};

/**
 * The style that a setting asks for. A screen passes the one that it has and gets it back where that will do, so that it
 * keeps a style drawn by chance.
 */
export function getRhythmDisplayStyle(setting: DisplayStyle, current?: RhythmDisplayStyle): RhythmDisplayStyle {
  return getDisplayStyle(RhythmDisplayStyle, setting, current);
}

/** The same for staves on which notes are read. */
export function getNotesDisplayStyle(setting: DisplayStyle, current?: NotesDisplayStyle): NotesDisplayStyle {
  return getDisplayStyle(NotesDisplayStyle, setting, current);
}

function getDisplayStyle<Style extends NotationStyle>(
  Style: new (styleId: StyleId) => Style,
  setting: DisplayStyle,
  current?: Style,
): Style {
  if (setting === DisplayStyle.Random) {
    const ids = Object.values(styleIds);
    return current ?? new Style(ids[randomInt(ids.length)]!);
  }
  // Settings come from storage, which may hold a number that no style has.
  const styleId = styleIds[setting] ?? "modern";
  return current?.styleId === styleId ? current : new Style(styleId);
}
