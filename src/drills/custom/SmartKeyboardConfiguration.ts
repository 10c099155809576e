import type { NoteName } from "../../music/pitch/NoteName";

/** The white keys that suit a reading drill best. How many there are in the end depends on the window. */
export interface SmartKeyboardConfiguration {
  /** Where to begin when there is only room for seven. */
  readonly sevenKeyStartingNote: NoteName;
  readonly idealNumberOfKeys: number;
  readonly idealStartingNote: NoteName;
}
