import { MusicItemNames } from "./MusicItemNames";

/** The name of a scale as texts show it: its accidentals are marked, as they have signs of their own. */
export function getScaleMarkup(scale: number): string {
  return MusicItemNames.getScaleNameWithSubstitution(scale, "[[b]]", "[[n]]", "[[#]]");
}
