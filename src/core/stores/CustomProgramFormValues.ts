import type { CustomProgramColor } from "../CustomProgramColor";

/** The user's choices for the last custom program, offered again for the next. */
export interface CustomProgramFormValues {
  readonly color: CustomProgramColor;
  readonly image: string;
  readonly customImage: boolean;
  readonly withChapters: boolean;
  readonly scoring: boolean;
  readonly leaderboards: boolean;
  readonly stars: boolean;
  readonly requiredStars: number;
  readonly progressiveUnlocking: boolean;
  readonly displayProgression: boolean;
}
