import { AppId } from "../core/AppId";
import { getAppThemedColor } from "../core/theme/appColors";
import type { ColorName } from "../core/theme/Colors";
import type { ThemeMode } from "../core/theme/ThemeMode";
import type { DrillType } from "./DrillType";
import { getType } from "./easyNumbering";
import { zavDrillTypes, type ZAVDrillType } from "./ZAVDrillType";
import { zavTasks } from "./zavTasks";

/** Every profile has had flags for at least so many types. */
const fewestFlags = 11;

/** The flags "0" or "1" of the types, the first one first. A type that is younger than the text has not been used. */
function readFlags(text: string): string[] {
  const flags = text.split("|");
  const isWhole = flags.length >= fewestFlags && flags.length <= zavDrillTypes.length;
  return zavDrillTypes.map((_, index) => (isWhole && flags[index]) || "0");
}

/** A chapter has the colour of what its drills are about. */
function getEasyChapterColor(place: "ActionBar" | "Secondary", chapter: number, theme: ThemeMode): string {
  const { subject } = zavTasks[getType(chapter, 1)];
  return getAppThemedColor(AppId.ZAV, theme, `${place}EasyChapter${subject}` as ColorName);
}

/** Tells which of Zavelin's drill types are heard and which are written, and which of them the user knows. */
export const DrillTypeHelper = {
  /** The user listens and names what sounds. */
  isASoundDrill: (type: DrillType) => zavTasks[type]?.question === "heard",
  /** The user writes notes. */
  isASpellingDrill: (type: DrillType) => zavTasks[type]?.answer === "written",
  /** The user names what is written. */
  isASpellingRecognitionDrill: (type: DrillType) =>
    zavTasks[type]?.question === "read" && zavTasks[type].answer === "named",

  // `used` is what the store keeps as `drillTypesUsed`.

  hasBeenUsed(used: string, type: ZAVDrillType): boolean {
    return readFlags(used)[type - 1] === "1";
  },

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
