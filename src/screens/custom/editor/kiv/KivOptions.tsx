import type { KIVDrillType } from "../../../../core/KIVDrillType";
import type { TextKey } from "../../../../core/texts/TextKey";
import { InputWheelType } from "../../../../drills/rhythm/InputWheelType";
import { isAReadingDrill } from "../../../../drills/rhythm/rhythmDrillTypes";
import { RhythmRules } from "../../../../drills/rhythm/RhythmRules";
import { useTexts } from "../../../../frame/useTexts";
import { MixedMetersType } from "../../../../music/rhythm/MixedMetersType";
import { kivCustomDrillOptionKeys } from "../../../../training/describe/kivCustomDrillOptionKeys";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import {
  createKivOptionRules,
  getApplyingOptions,
  kivSliderRanges,
  type KivSliderKey,
} from "../../../../training/editor/kiv/kivOptions";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditOptions } from "../options/CustomDrillEditOptions";
import { getSelectEntries } from "../options/getSelectEntries";
import { CollapsingRows, SelectRow, SliderRow, SwitchRow, type RowTexts } from "../options/optionRows";
import { useDrillOptions } from "../options/useDrillOptions";

const { custom_drill_input_wheel_type_options: wheelKeys, custom_drill_mixed_meter_options: mixedMeterKeys } =
  kivCustomDrillOptionKeys;

type SwitchKey = "falloutNote" | "swingEighths" | "allowRestsAtTheEndOfBeats";
type RowKey = KivSliderKey | SwitchKey | "rules" | "inputWheelType" | "mixedMetersType";

/** A reading has staves where the other drills have questions, so some of its rows are described in other words. */
const rowTexts: Readonly<Record<RowKey, RowTexts & { ofReading?: TextKey<"custom_drills"> }>> = {
  tempo: { title: "custom_drill_tempo_title", description: "custom_drill_tempo_desc" },
  falloutNote: {
    title: "custom_drill_fallout_note_title",
    description: "custom_drill_fallout_note_desc",
    ofReading: "custom_drill_fallout_note_desc_reading",
  },
  swingEighths: { title: "custom_drill_swing_eighths_title", description: "custom_drill_swing_eighths_desc" },
  rules: { title: "custom_drill_advanced_rules_title", description: "custom_drill_advanced_rules_desc" },
  allowRestsAtTheEndOfBeats: {
    title: "custom_drill_rests_at_end_of_beats_title",
    description: "custom_drill_rests_at_end_of_beats_desc",
  },
  inputWheelType: { title: "custom_drill_input_wheel_type_title", description: "custom_drill_input_wheel_type_desc" },
  aimedNumberOfBarsPerQuestion: {
    title: "custom_drill_aimed_number_of_bars_title",
    description: "custom_drill_aimed_number_of_bars_desc",
  },
  minNumberOfBarsPerQuestion: {
    title: "custom_drill_minimum_number_of_bars_title",
    description: "custom_drill_minimum_number_of_bars_desc",
    ofReading: "custom_drill_minimum_number_of_bars_desc_reading",
  },
  maxNumberOfBarsPerQuestion: {
    title: "custom_drill_maximum_number_of_bars_title",
    description: "custom_drill_maximum_number_of_bars_desc",
    ofReading: "custom_drill_maximum_number_of_bars_desc_reading",
  },
  minNumberOfNotes: {
    title: "custom_drill_minimum_number_of_notes_title",
    description: "custom_drill_minimum_number_of_notes_desc",
    ofReading: "custom_drill_minimum_number_of_notes_desc_reading",
  },
  maxNumberOfNotes: {
    title: "custom_drill_maximum_number_of_notes_title",
    description: "custom_drill_maximum_number_of_notes_desc",
    ofReading: "custom_drill_maximum_number_of_notes_desc_reading",
  },
  minNumberOfBarsPerTimeSignature: {
    title: "custom_drill_minimum_bars_per_time_signature_title",
    description: "custom_drill_minimum_bars_per_time_signature_desc",
  },
  maxNumberOfBarsPerTimeSignature: {
    title: "custom_drill_maximum_bars_per_time_signature_title",
    description: "custom_drill_maximum_bars_per_time_signature_desc",
  },
  mixedMetersType: { title: "custom_drill_mixed_meter_type_title", description: "custom_drill_mixed_meter_type_desc" },
  maxTempo: { title: "custom_drill_maximum_tempo_title", description: "custom_drill_maximum_tempo_desc" },
};

export function KivOptions(context: EditorContext) {
  const { app, customDrill } = context;
  const { getString, formatString } = useTexts(app);
  const options = useDrillOptions(context, createKivOptionRules, () =>
    context.setStep(CustomDrillEditStep.FixedQuestions),
  );
  const { values, updateState } = options;
  const applying = getApplyingOptions(customDrill);

  const isReading = isAReadingDrill(customDrill.type as KIVDrillType);
  const textsOf = (key: RowKey) => {
    const { title, description, ofReading = description } = rowTexts[key];
    return {
      title: getString(title, "custom_drills"),
      description: getString(isReading ? ofReading : description, "custom_drills"),
    };
  };
  const slider = (key: KivSliderKey, description = textsOf(key).description) => (
    <SliderRow
      {...textsOf(key)}
      description={description}
      min={key === "maxTempo" ? values.tempo : kivSliderRanges[key].min}
      max={kivSliderRanges[key].max}
      value={values[key]}
      onChange={(value) => updateState(key, value)}
    />
  );
  const toggle = (key: SwitchKey) => (
    <SwitchRow {...textsOf(key)} value={values[key]} onChange={(isOn) => updateState(key, isOn)} />
  );
  const timeSignature = String(customDrill.getDrillConfig().timeSignatures?.[0]?.timeSignature);
  const tempoDescription = applying.mixedMeters
    ? formatString("custom_drill_tempo_desc_with_time_signature", "custom_drills", { timeSignature })
    : undefined;
  return (
    <CustomDrillEditOptions context={context} step={5} options={options}>
      {slider("tempo", tempoDescription)}
      {toggle("falloutNote")}
      {toggle("swingEighths")}
      <SwitchRow
        {...textsOf("rules")}
        value={values.rules === RhythmRules.Advanced}
        onChange={(isOn) => updateState("rules", isOn ? RhythmRules.Advanced : RhythmRules.Simple)}
      />
      {toggle("allowRestsAtTheEndOfBeats")}
      {applying.inputWheel && (
        <SelectRow
          {...textsOf("inputWheelType")}
          value={values.inputWheelType}
          values={getSelectEntries(app, wheelKeys, InputWheelType.Dynamic)}
          onChange={(type) => updateState("inputWheelType", type)}
        />
      )}
      {applying.aimedBars && slider("aimedNumberOfBarsPerQuestion")}
      {slider("minNumberOfBarsPerQuestion")}
      {slider("maxNumberOfBarsPerQuestion")}
      {slider("minNumberOfNotes")}
      {slider("maxNumberOfNotes")}
      {applying.barsPerTimeSignature && (
        <>
          {slider("minNumberOfBarsPerTimeSignature")}
          {slider("maxNumberOfBarsPerTimeSignature")}
        </>
      )}
      {applying.mixedMeters && (
        <>
          <SelectRow
            {...textsOf("mixedMetersType")}
            value={values.mixedMetersType}
            values={getSelectEntries(app, mixedMeterKeys, MixedMetersType.EqualNoteDurations)}
            onChange={(type) => updateState("mixedMetersType", type)}
          />
          <CollapsingRows shown={values.mixedMetersType === MixedMetersType.Random}>
            {slider("maxTempo")}
          </CollapsingRows>
        </>
      )}
    </CustomDrillEditOptions>
  );
}
