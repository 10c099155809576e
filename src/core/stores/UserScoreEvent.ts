import type { AppSection } from "../AppSection";

/** One finished drill of a school member, as it waits for its upload. */
export interface UserScoreEvent {
  readonly section: AppSection;
  /** Empty outside custom programs. */
  readonly customProgramUid: string;
  /** The drill's place in its section, its numbers joined by dots. */
  readonly drill: string;
  readonly score: number;
  readonly stars: number;
  /** In milliseconds since 1970. */
  readonly datetime: number;
}
