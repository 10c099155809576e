import { AppId } from "../AppId";
import type { IdsByApp } from "./displayOnceIds";

/** Classic drills of one chapter. */
type DrillsOfAChapter = readonly [level: number, chapter: number, drills: readonly number[]];

const firstEight = [1, 2, 3, 4, 5, 6, 7, 8];

/** The reading drills that introduce new notes. */
const noteIntroductions: readonly DrillsOfAChapter[] = [
  [1, 1, firstEight],
  [1, 2, firstEight],
  [1, 4, [1, 2, 3, 4, 6, 7, 8, 9, 10, 11]],
  [1, 5, firstEight],
  [1, 6, firstEight],
  [2, 1, firstEight],
  [2, 2, firstEight],
  [2, 5, firstEight],
  [2, 6, firstEight],
  [3, 1, firstEight],
  [3, 2, firstEight],
  [3, 4, firstEight],
  [3, 5, firstEight],
  [3, 7, firstEight],
  [3, 8, firstEight],
];

/** The rhythm drills that begin with something new. */
const rhythmIntroductions: readonly DrillsOfAChapter[] = [
  [1, 1, [1, 4, 7]],
  [1, 2, [1, 2, 3, 5]],
  [1, 3, [1, 7]],
  [1, 4, [1, 4, 6]],
  [1, 5, [1, 3, 6]],
  [1, 6, [1]],
  [1, 7, [1]],
  [1, 8, [1, 7]],
  [1, 9, [1, 4, 7]],
  [1, 10, [2, 3]],
  [2, 1, [1, 4, 7]],
  [2, 3, [1, 4, 6]],
  [2, 4, [1]],
  [2, 5, [7]],
  [2, 6, [1, 4, 7]],
  [2, 7, [4]],
  [3, 1, [1, 4, 7]],
  [3, 2, [1, 4, 7, 10]],
  [3, 3, [1, 4, 7]],
  [3, 4, [1, 4, 7]],
  [4, 1, [1]],
  [4, 2, [4, 7]],
  [4, 3, [1]],
  [4, 4, [1, 4]],
  [4, 5, [1, 4, 7]],
];

function idsOf(chapters: readonly DrillsOfAChapter[], getId: (...place: [number, number, number]) => string): string[] {
  return chapters.flatMap(([level, chapter, drills]) => drills.map((drill) => getId(level, chapter, drill)));
}

/** The names of the tutorials, by which their texts are found and their display-once flags are stored. */
export class WizardIds {
  static readonly SPELLING_DRILL = "wizard_spelling_drill";
  static readonly SOUND_DRILL = "wizard_sound_drill";
  static readonly ARCADE_DRILL = "wizard_arcade_drill";
  static readonly DRILL_1_1_1 = "wizard_drill_1_1_1";
  static readonly DRILL_1_5_1 = "wizard_drill_1_5_1";
  static readonly DRILL_2_1_1 = "wizard_drill_2_1_1";
  static readonly DRILL_2_5_1 = "wizard_drill_2_5_1";
  static readonly DRILL_3_1_1 = "wizard_drill_3_1_1";
  static readonly DRILL_3_4_1 = "wizard_drill_3_4_1";
  static readonly DRILL_3_7_1 = "wizard_drill_3_7_1";
  static readonly KEY_SIGNATURES = "wizard_key_signatures";
  static readonly POLYRHYTHMS = "wizard_polyrhythms";

  static readonly getDrillId = (level: number, chapter: number, drill: number) =>
    `wizard_drill_${level}_${chapter}_${drill}`;

  static readonly getNoteIntroductionId = (level: number, chapter: number, drill: number) =>
    `wizard_note_introduction_${level}_${chapter}_${drill}`;

  static readonly LIST: IdsByApp = {
    [AppId.ZAV]: [this.SPELLING_DRILL, this.SOUND_DRILL, this.ARCADE_DRILL],
    [AppId.YOSK]: [
      this.DRILL_1_1_1,
      this.DRILL_1_5_1,
      this.DRILL_2_1_1,
      this.DRILL_2_5_1,
      this.DRILL_3_1_1,
      this.DRILL_3_4_1,
      this.DRILL_3_7_1,
      this.KEY_SIGNATURES,
      this.ARCADE_DRILL,
      ...idsOf(noteIntroductions, this.getNoteIntroductionId),
    ],
    [AppId.KIV]: [this.ARCADE_DRILL, this.POLYRHYTHMS, ...idsOf(rhythmIntroductions, this.getDrillId)],
  };
}
