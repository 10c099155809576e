import { AppId } from "../core/AppId";
import { AppUtils } from "../core/AppUtils";
import type { ThemeMode } from "../core/theme/ThemeMode";
import type { DrillType } from "./DrillType";
import { getType } from "./easyNumbering";
import { ZAVDrillType } from "./ZAVDrillType";

const soundDrills: ReadonlySet<DrillType> = new Set([
  ZAVDrillType.IntervalRecognition,
  ZAVDrillType.ChordRecognition,
  ZAVDrillType.ScaleRecognition,
  ZAVDrillType.MelodicDictation,
  ZAVDrillType.ChordDegreeRecognition,
]);
const spellingDrills: ReadonlySet<DrillType> = new Set([
  ZAVDrillType.IntervalSpelling,
  ZAVDrillType.ChordSpelling,
  ZAVDrillType.ScaleSpelling,
  ZAVDrillType.MelodicDictation,
]);
const numberOfTypes = 11;

/** The flags "0" or "1" of the types, the first one first. A text that does not hold them all counts for nothing. */
function readFlags(text: string): string[] {
  const flags = text.split("|");
  return flags.length === numberOfTypes ? flags : Array<string>(numberOfTypes).fill("0");
}

/** What the kinds of easy chapters are called in the names of their colours. */
const chapterKinds: Readonly<Partial<Record<ZAVDrillType, "Interval" | "Chord" | "Scale">>> = {
  [ZAVDrillType.IntervalRecognition]: "Interval",
  [ZAVDrillType.ChordRecognition]: "Chord",
  [ZAVDrillType.ScaleRecognition]: "Scale",
};

function getEasyChapterColor(place: "ActionBar" | "Secondary", chapter: number, theme: ThemeMode): string {
  const kind = chapterKinds[getType(chapter, 1)]!;
  return AppUtils.getAppThemedColor(AppId.ZAV, theme, `${place}EasyChapter${kind}`);
}

/** What the types of Zavelin's drills have in common, and which of them the user knows. */
export const DrillTypeHelper = {
  /** The user listens and names what sounds. */
  isASoundDrill: (type: DrillType) => soundDrills.has(type),
  /** The user writes notes. */
  isASpellingDrill: (type: DrillType) => spellingDrills.has(type),

  /** `used` is what the store keeps as `drillTypesUsed`. */
  setHasBeenUsed(used: string, type: ZAVDrillType): string {
    return readFlags(used)
      .with(type - 1, "1")
      .join("|");
  },

  mergeHasBeenUsed(first: string, second: string): string {
    const others = readFlags(second);
    return readFlags(first)
      .map((flag, index) => (flag === "1" || others[index] === "1" ? "1" : "0"))
      .join("|");
  },

  getHasBeenUsedNumber(used: string): number {
    return readFlags(used).filter((flag) => flag === "1").length;
  },

  getEasyChapterActionBarThemedColor: (chapter: number, theme: ThemeMode) =>
    getEasyChapterColor("ActionBar", chapter, theme),
  getEasyChapterSecondaryThemedColor: (chapter: number, theme: ThemeMode) =>
    getEasyChapterColor("Secondary", chapter, theme),
};
