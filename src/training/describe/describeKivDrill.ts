import { AppId } from "../../core/AppId";
import type { KIVDrillType } from "../../core/KIVDrillType";
import { getTexts } from "../../core/texts/getTexts";
import type { TextKey } from "../../core/texts/TextKey";
import { capitalize, convertEscapedUnicode } from "../../core/utils/texts";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import type { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { isAReadingDrill } from "../../drills/rhythm/rhythmDrillTypes";
import { RhythmRules } from "../../drills/rhythm/RhythmRules";
import { MixedMetersType } from "../../music/rhythm/MixedMetersType";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { Tie } from "../../music/rhythm/Tie";
import { Tuplet } from "../../music/rhythm/Tuplet";
import { enumerate, fillSettings, type Highlight } from "./fillSettings";
import { kivCustomDrillOptionKeys } from "./kivCustomDrillOptionKeys";

const { getString, formatString } = getTexts(AppId.KIV);

/** "Quarter notes and eighth notes. 4/4 time signature.". */
export function describeKivDrill(drill: CustomDrill): string {
  const config = drill.getDrillConfig();
  const and = ` ${getString("acdd_last_separator", "custom_drills")} `;
  const list = (words: readonly string[]) => capitalize(enumerate(words, getSeparator(), and));
  const timeSignatures = nameTimeSignatures(config);
  const key = timeSignatures.length > 1 ? "acdd_multiple_time_signatures" : "acdd_single_time_signature";
  return formatString(key, "custom_drills", {
    music_items: list(nameMusicItems(config)),
    time_signature: list(timeSignatures),
    time_signatures: list(timeSignatures),
  });
}

export function listKivSettings(drill: CustomDrill, highlight: Highlight): string {
  const config = drill.getDrillConfig();
  const timeSignatures = nameTimeSignatures(config);
  const yes = highlight(getString("custom_drill_desc_yes", "custom_drills"));
  const changesMeter = isAReadingDrill(drill.type as KIVDrillType) && timeSignatures.length > 1;
  /** The words between the two ends are highlighted with them. */
  const range = (name: string, min: number, max: number, applies = true) => {
    const [start, end] = highlight(`${min}\n${max}`).split("\n");
    return { [`min_${name}`]: applies && start!, [`max_${name}`]: applies && end! };
  };
  const { minNumberOfBarsPerTimeSignature, maxNumberOfBarsPerTimeSignature } = config;
  return fillSettings(AppId.KIV, "custom_drill_desc", {
    time_signatures: highlight(timeSignatures.join(getSeparator())),
    music_items: highlight(nameMusicItems(config).join(getSeparator())),
    tempo: highlight(config.tempo),
    fallout_note: config.falloutNote && yes,
    swing_eighths: config.swingEighths && yes,
    advanced_rules: config.rules === RhythmRules.Advanced && yes,
    ...range("bars", config.minNumberOfBarsPerQuestion, config.maxNumberOfBarsPerQuestion),
    ...range("notes", config.minNumberOfNotes, config.maxNumberOfNotes),
    ...range("bars_per_time_signature", minNumberOfBarsPerTimeSignature, maxNumberOfBarsPerTimeSignature, changesMeter),
    mixed_meters: config.hasDifferentTimeSignatures() && highlight(nameMixedMeters(config.mixedMetersType)),
    questions: config.numberOfQuestions > 0 && highlight(config.numberOfQuestions),
    fixed_questions: config.isFixed() && highlight(config.questions!.length),
  });
}

/** Its blank is written as an escape, so that it is not lost at the end of the text. */
const getSeparator = () => convertEscapedUnicode(getString("acdd_separator", "custom_drills"));

/** Those of the fixed questions too, and of these alone when there are no others. */
function nameTimeSignatures({ timeSignatures = [], questions = [], numberOfQuestions }: DrillConfig): string[] {
  const areAllFixed = numberOfQuestions > 0 && questions.length >= numberOfQuestions;
  const meters = [...(areAllFixed ? [] : timeSignatures), ...questions.flat()];
  return [...new Set(meters.map(({ timeSignature }) => timeSignature.toString()))];
}

/** Notes and rests, then tuplets, then ties. */
function nameMusicItems(config: DrillConfig): string[] {
  const items = [...config.getSimpleElements()];
  const keys = new Set<TextKey<"music_items">>([
    ...items.flatMap((item) =>
      item instanceof NoteValue ? (`note_value_plural_${item.toString().replace("/", "_")}` as const) : [],
    ),
    ...items.flatMap((item) => (item instanceof Tuplet ? (`tuplet_plural_${item.firstNumber}` as const) : [])),
    ...items.flatMap((item) => (item instanceof Tie ? ("tie_plural" as const) : [])),
  ]);
  return [...keys].map((key) => getString(key, "music_items"));
}

function nameMixedMeters(type: MixedMetersType): string {
  const keys = kivCustomDrillOptionKeys.custom_drill_mixed_meter_options;
  return getString(keys[type - MixedMetersType.EqualNoteDurations] ?? keys.at(-1)!, "custom_drills");
}
