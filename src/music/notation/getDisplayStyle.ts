import { randomInt } from "../../core/utils/chance";
import { DisplayStyle } from "../../core/choices/DisplayStyle";
import { ClassicNotesDisplayStyle } from "./ClassicNotesDisplayStyle";
import { ClassicRhythmDisplayStyle } from "./ClassicRhythmDisplayStyle";
import { HandwrittenNotesDisplayStyle } from "./HandwrittenNotesDisplayStyle";
import { HandwrittenRhythmDisplayStyle } from "./HandwrittenRhythmDisplayStyle";
import { JazzNotesDisplayStyle } from "./JazzNotesDisplayStyle";
import { JazzRhythmDisplayStyle } from "./JazzRhythmDisplayStyle";
import { ModernNotesDisplayStyle } from "./ModernNotesDisplayStyle";
import { ModernRhythmDisplayStyle } from "./ModernRhythmDisplayStyle";
import type { NotesDisplayStyle } from "./NotesDisplayStyle";
import type { RhythmDisplayStyle } from "./RhythmDisplayStyle";

const { Modern, Classic, Handwritten, Jazz, Random } = DisplayStyle;
const allStyles = [Modern, Classic, Handwritten, Jazz] as const;

type Styles<Style> = Readonly<Record<(typeof allStyles)[number], new () => Style>>;

const rhythmStyles: Styles<RhythmDisplayStyle> = {
  [Modern]: ModernRhythmDisplayStyle,
  [Classic]: ClassicRhythmDisplayStyle,
  [Handwritten]: HandwrittenRhythmDisplayStyle,
  [Jazz]: JazzRhythmDisplayStyle,
};

const notesStyles: Styles<NotesDisplayStyle> = {
  [Modern]: ModernNotesDisplayStyle,
  [Classic]: ClassicNotesDisplayStyle,
  [Handwritten]: HandwrittenNotesDisplayStyle,
  [Jazz]: JazzNotesDisplayStyle,
};

/**
 * The style that a setting asks for. A screen passes the one that it has and gets it back where that will do, so that it
 * keeps a style drawn by chance.
 */
export function getRhythmDisplayStyle(setting: DisplayStyle, current?: RhythmDisplayStyle): RhythmDisplayStyle {
  return getDisplayStyle(rhythmStyles, setting, current);
}

/** The same for staves on which notes are read. */
export function getNotesDisplayStyle(setting: DisplayStyle, current?: NotesDisplayStyle): NotesDisplayStyle {
  return getDisplayStyle(notesStyles, setting, current);
}

function getDisplayStyle<Style>(styles: Styles<Style>, setting: DisplayStyle, current?: Style): Style {
  if (setting === Random) return current ?? new styles[allStyles[randomInt(allStyles.length)]!]();
  // Settings come from storage, which may hold a number that no style has.
  const Style = styles[setting] ?? styles[Modern];
  return current instanceof Style ? current : new Style();
}
