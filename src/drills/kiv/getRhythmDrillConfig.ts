import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { Log } from "../../core/errors/Log";
import type { KIVDrillType } from "../../core/KIVDrillType";
import { clamp, type Range } from "../../core/utils/numbers";
import type { RandomInt } from "../../core/utils/RandomInt";
import type { Bar } from "../../music/rhythm/Bar";
import { Cursor } from "../../music/rhythm/Cursor";
import { ArcadeDrill } from "../ArcadeDrill";
import { ClassicModeDrill } from "../ClassicModeDrill";
import { CustomDrill } from "../custom/CustomDrill";
import type { DrillProps } from "../DrillProps";
import { getDrill } from "../getDrill";
import { KivArcadeDrillConfigs } from "../kiv_catalogue/KivArcadeDrillConfigs";
import { KivClassicDrillConfigs } from "../kiv_catalogue/KivClassicDrillConfigs";
import { DrillConfig, type FixedQuestion } from "../rhythm/DrillConfig";
import { makePlayable } from "../rhythm/generator/makePlayable";
import { isADictationDrill, isATwoVoiceDrill } from "../rhythm/rhythmDrillTypes";

const { customDrills: ranges, maximumNumberOfBarsPerStaff } = AppConfig[AppId.KIV];

/** A configuration of the caller's own, to be changed at will. Absent when the drill has none that can be played. */
export function getRhythmDrillConfig(props: DrillProps, random: RandomInt): DrillConfig | undefined {
  const drill = getDrill(props);
  if (drill instanceof ClassicModeDrill) return KivClassicDrillConfigs.getDrillConfig(drill) ?? undefined;
  if (drill instanceof ArcadeDrill) return KivArcadeDrillConfigs.getDrillConfig(drill) ?? undefined;
  return drill instanceof CustomDrill ? readCustomConfig(drill, random) : undefined;
}

/** Custom drills come from other people, too, and may hold anything. */
function readCustomConfig(drill: CustomDrill, random: RandomInt): DrillConfig | undefined {
  const type = drill.type as KIVDrillType;
  try {
    const config = DrillConfig.fromJSON(JSON.stringify(drill.getDrillConfig()));
    bringIntoRange(config, type);
    if (config.questions?.some((bars) => !isAWholeQuestion(bars, type))) return undefined;
    const isAllWritten = config.numberOfQuestions > 0 && config.isFixed(config.numberOfQuestions);
    if (!isAllWritten) makePlayable(type, config, random);
    return config;
  } catch (error) {
    Log.I("The configuration of a custom drill cannot be read", error);
    return undefined;
  }
}

type NumberKey =
  | "tempo"
  | "timeLimit"
  | "numberOfQuestions"
  | "maxTempo"
  | Extract<keyof DrillConfig, `${"min" | "max" | "aimed"}NumberOf${string}`>;

const within = (value: number, { min, max }: Range) => clamp(Math.round(value), min, max);

/** The ranges are those of the editor. */
function bringIntoRange(config: DrillConfig, type: KIVDrillType): void {
  /** Each of them is also at least as high as the one before. */
  const limit = ({ min, max }: Range, ...keys: NumberKey[]) => {
    for (const key of keys) min = config[key] = within(config[key], { min, max });
  };
  limit(ranges.tempo, "tempo", "maxTempo");
  limit(ranges.barsPerQuestion, "minNumberOfBarsPerQuestion", "maxNumberOfBarsPerQuestion");
  const bars = { min: config.minNumberOfBarsPerQuestion, max: config.maxNumberOfBarsPerQuestion };
  limit(bars, "aimedNumberOfBarsPerQuestion");
  limit(ranges.notesPerQuestion, "minNumberOfNotes", "maxNumberOfNotes");
  limit(ranges.barsPerTimeSignature, "minNumberOfBarsPerTimeSignature", "maxNumberOfBarsPerTimeSignature");
  if (config.numberOfQuestions !== 0) limit(ranges.questions, "numberOfQuestions");
  const { min: seconds, max: mostSeconds } = ranges.timeLimit;
  limit(isADictationDrill(type) ? { min: 1000 * seconds, max: 1000 * mostSeconds } : ranges.precision, "timeLimit");
  for (const elements of config.rhythmElements?.values() ?? []) {
    elements.splice(ranges.maximumRhythmElements);
    for (const element of elements) element.weight = within(element.weight, ranges.weight);
  }
}

/** As many full bars as a staff holds, in the same meters for both voices. */
function isAWholeQuestion(bars: FixedQuestion, type: KIVDrillType): boolean {
  const voices = isATwoVoiceDrill(type) ? 2 : 1;
  return (
    bars.length > 0 &&
    bars.length % voices === 0 &&
    bars.length <= voices * maximumNumberOfBarsPerStaff &&
    bars.every((bar, index) => isFull(bar) && bar.timeSignature.equals(bars[index - (index % voices)]!.timeSignature))
  );
}

function isFull({ timeSignature, elements }: Bar): boolean {
  const cursor = new Cursor(timeSignature);
  for (const item of elements) cursor.moveForward(item);
  return cursor.barRemainingFraction.isEqualTo(0, 1);
}
