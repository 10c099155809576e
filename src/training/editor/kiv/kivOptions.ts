import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import { clamp } from "../../../core/utils/numbers";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { DrillConfig } from "../../../drills/rhythm/DrillConfig";
import { InputWheelType } from "../../../drills/rhythm/InputWheelType";
import { isADictationDrill, isAReadingDrill } from "../../../drills/rhythm/rhythmDrillTypes";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import type { OwnOptionRules } from "../DrillOptions";

const { tempo, barsPerQuestion, notesPerQuestion, barsPerTimeSignature } = AppConfig[AppId.KIV].customDrills;

export const kivSliderRanges = {
  tempo,
  maxTempo: tempo,
  aimedNumberOfBarsPerQuestion: barsPerQuestion,
  minNumberOfBarsPerQuestion: barsPerQuestion,
  maxNumberOfBarsPerQuestion: barsPerQuestion,
  minNumberOfNotes: notesPerQuestion,
  maxNumberOfNotes: notesPerQuestion,
  minNumberOfBarsPerTimeSignature: barsPerTimeSignature,
  maxNumberOfBarsPerTimeSignature: barsPerTimeSignature,
};

export type KivSliderKey = keyof typeof kivSliderRanges;

const sliderKeys = Object.keys(kivSliderRanges) as KivSliderKey[];
const choiceKeys = [
  "falloutNote",
  "swingEighths",
  "rules",
  "allowRestsAtTheEndOfBeats",
  "inputWheelType",
  "mixedMetersType",
] as const;

/** Each is the field of the drill's configuration that has its name. */
type KivOwnOptions = Pick<DrillConfig, KivSliderKey | (typeof choiceKeys)[number]>;

/** In each of these rows, no value is higher than the next one. */
const ascendingRows: readonly (readonly KivSliderKey[])[] = [
  ["tempo", "maxTempo"],
  ["minNumberOfBarsPerQuestion", "aimedNumberOfBarsPerQuestion", "maxNumberOfBarsPerQuestion"],
  ["minNumberOfNotes", "maxNumberOfNotes"],
  ["minNumberOfBarsPerTimeSignature", "maxNumberOfBarsPerTimeSignature"],
];

/** Tells which options apply to this drill, of those that not every rhythm drill has. */
export function getApplyingOptions(drill: CustomDrill) {
  const type = drill.type as KIVDrillType;
  const config = drill.getDrillConfig();
  return {
    inputWheel: isADictationDrill(type),
    aimedBars: !isAReadingDrill(type),
    barsPerTimeSignature: isAReadingDrill(type) && (config.timeSignatures?.length ?? 0) > 1,
    mixedMeters: config.hasDifferentTimeSignatures(),
  };
}

const allKeys: readonly (keyof KivOwnOptions)[] = [...sliderKeys, ...choiceKeys];

const pickOptions = (source: KivOwnOptions, keys = allKeys) =>
  Object.fromEntries(keys.map((key) => [key, source[key]])) as KivOwnOptions;

export function createKivOptionRules(drill: CustomDrill): OwnOptionRules<KivOwnOptions> {
  const applying = getApplyingOptions(drill);
  return {
    getDefaults: () => pickOptions(DrillConfig.getDefaultConfig(drill.type as KIVDrillType)),

    read() {
      const options = pickOptions(drill.getDrillConfig());
      for (const key of sliderKeys)
        options[key] = clamp(Math.round(options[key]), kivSliderRanges[key].min, kivSliderRanges[key].max);
      // A drill that was copied from somebody else's program may name any number.
      if (!(options.inputWheelType in InputWheelType)) options.inputWheelType = InputWheelType.Dynamic;
      if (!(options.mixedMetersType in MixedMetersType)) options.mixedMetersType = MixedMetersType.EqualNoteDurations;
      // While a drill has one meter its highest tempo is not written, so the tempo may have passed it.
      options.maxTempo = Math.max(options.maxTempo, options.tempo);
      return options;
    },

    constrain(options, changed) {
      for (const row of ascendingRows) {
        const place = row.findIndex((key) => key === changed);
        if (place < 0) continue;
        const value = options[row[place]!];
        for (const key of row.slice(0, place)) options[key] = Math.min(options[key], value);
        for (const key of row.slice(place + 1)) options[key] = Math.max(options[key], value);
      }
    },

    apply(options, into) {
      // A change in what the user cannot see would cost them their score all the same.
      const skipped: (keyof KivOwnOptions)[] = [];
      if (!applying.aimedBars) skipped.push("aimedNumberOfBarsPerQuestion");
      if (!applying.barsPerTimeSignature)
        skipped.push("minNumberOfBarsPerTimeSignature", "maxNumberOfBarsPerTimeSignature");
      if (!applying.mixedMeters) skipped.push("mixedMetersType", "maxTempo");
      const written = allKeys.filter((key) => !skipped.includes(key));
      Object.assign(into.getDrillConfig(), pickOptions(options, written));
    },
  };
}
