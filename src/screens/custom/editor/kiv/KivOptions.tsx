import type { KIVDrillType } from "../../../../core/KIVDrillType";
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
import { CollapsingRows, SelectRow, SliderRow, SwitchRow } from "../options/optionRows";
import { useDrillOptions } from "../options/useDrillOptions";

const { custom_drill_input_wheel_type_options: wheelKeys, custom_drill_mixed_meter_options: mixedMeterKeys } =
  kivCustomDrillOptionKeys;

export function KivOptions(context: EditorContext) {
  const { app, customDrill } = context;
  const { getString, formatString } = useTexts(app);
  const options = useDrillOptions(
    context,
    () => createKivOptionRules(customDrill),
    () => context.setStep(CustomDrillEditStep.FixedQuestions),
  );
  const { values, updateState } = options;
  const applying = getApplyingOptions(customDrill);

  /** A reading has staves where the other drills have questions. */
  const describeForType = (textKey: string) =>
    isAReadingDrill(customDrill.type as KIVDrillType)
      ? getString(`${textKey}_desc_reading`, "custom_drills")
      : undefined;
  const slider = (key: KivSliderKey, textKey: string, description?: string) => (
    <SliderRow
      {...{ app, textKey, description }}
      min={key === "maxTempo" ? values.tempo : kivSliderRanges[key].min}
      max={kivSliderRanges[key].max}
      value={values[key]}
      onChange={(value) => updateState(key, value)}
    />
  );
  const lengthSlider = (key: KivSliderKey, textKey: string) => slider(key, textKey, describeForType(textKey));
  const toggle = (
    key: "falloutNote" | "swingEighths" | "allowRestsAtTheEndOfBeats",
    textKey: string,
    description?: string,
  ) => <SwitchRow {...{ app, textKey, description }} value={values[key]} onChange={(isOn) => updateState(key, isOn)} />;
  const timeSignature = String(customDrill.getDrillConfig().timeSignatures?.[0]?.timeSignature);
  const tempoDescription = applying.mixedMeters
    ? formatString("custom_drill_tempo_desc_with_time_signature", "custom_drills", { timeSignature })
    : undefined;
  return (
    <CustomDrillEditOptions context={context} step={5} options={options}>
      {slider("tempo", "custom_drill_tempo", tempoDescription)}
      {toggle("falloutNote", "custom_drill_fallout_note", describeForType("custom_drill_fallout_note"))}
      {toggle("swingEighths", "custom_drill_swing_eighths")}
      <SwitchRow
        app={app}
        textKey="custom_drill_advanced_rules"
        value={values.rules === RhythmRules.Advanced}
        onChange={(isOn) => updateState("rules", isOn ? RhythmRules.Advanced : RhythmRules.Simple)}
      />
      {toggle("allowRestsAtTheEndOfBeats", "custom_drill_rests_at_end_of_beats")}
      {applying.inputWheel && (
        <SelectRow
          app={app}
          textKey="custom_drill_input_wheel_type"
          value={values.inputWheelType}
          values={getSelectEntries(app, wheelKeys, InputWheelType.Dynamic)}
          onChange={(type) => updateState("inputWheelType", type)}
        />
      )}
      {applying.aimedBars && slider("aimedNumberOfBarsPerQuestion", "custom_drill_aimed_number_of_bars")}
      {lengthSlider("minNumberOfBarsPerQuestion", "custom_drill_minimum_number_of_bars")}
      {lengthSlider("maxNumberOfBarsPerQuestion", "custom_drill_maximum_number_of_bars")}
      {lengthSlider("minNumberOfNotes", "custom_drill_minimum_number_of_notes")}
      {lengthSlider("maxNumberOfNotes", "custom_drill_maximum_number_of_notes")}
      {applying.barsPerTimeSignature && (
        <>
          {slider("minNumberOfBarsPerTimeSignature", "custom_drill_minimum_bars_per_time_signature")}
          {slider("maxNumberOfBarsPerTimeSignature", "custom_drill_maximum_bars_per_time_signature")}
        </>
      )}
      {applying.mixedMeters && (
        <>
          <SelectRow
            app={app}
            textKey="custom_drill_mixed_meter_type"
            value={values.mixedMetersType}
            values={getSelectEntries(app, mixedMeterKeys, MixedMetersType.EqualNoteDurations)}
            onChange={(type) => updateState("mixedMetersType", type)}
          />
          <CollapsingRows shown={values.mixedMetersType === MixedMetersType.Random}>
            {slider("maxTempo", "custom_drill_maximum_tempo")}
          </CollapsingRows>
        </>
      )}
    </CustomDrillEditOptions>
  );
}
