import { useId, useState } from "react";
import { KIVDrillType } from "../../../../core/KIVDrillType";
import type { TextKey } from "../../../../core/texts/TextKey";
import { listNumbers } from "../../../../core/utils/listNumbers";
import {
  getNumberOfChapters,
  getNumberOfDrills,
  getNumberOfLevels,
  getType,
  type ClassicPlace,
} from "../../../../drills/classicNumbering";
import { EntrySelect } from "../../../../frame/options/EntrySelect";
import { useTexts } from "../../../../frame/useTexts";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { getLastCustomDrillType, setLastCustomDrillType } from "../../../../training/editor/editorMemory";
import { kivDrillTypes, startRhythmDrill } from "../../../../training/editor/kiv/startRhythmDrill";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditContent, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import { useStepNavigation } from "../useStepNavigation";
import "./KivTypeSelect.css";

const titleLines = { staircaseMaxLengthPerLine: 18, staircaseIdealNumberOfLines: 4 };

/** The type of the drill, or a classic drill to start from. */
export function KivTypeSelect(context: EditorContext) {
  const { app, customDrill, previousStep } = context;
  const { getString, formatString } = useTexts(app);
  const id = useId();
  const current = previousStep && customDrill;
  const [type, setType] = useState(
    () =>
      (current?.type as KIVDrillType | undefined) ??
      getLastCustomDrillType<KIVDrillType>(app, KIVDrillType.RhythmImitation),
  );
  const [model, setModel] = useState<ClassicPlace>();

  const choose = (chosen: KIVDrillType, chosenModel?: ClassicPlace) => {
    setType(chosen);
    setModel(chosenModel);
    setLastCustomDrillType(app, chosen);
  };
  const chooseModel = (level: number, chapter = 1, drill = 1) => {
    if (level === 0) setModel(undefined);
    else choose(getType(app, level, chapter, drill) as KIVDrillType, { level, chapter, drill });
  };
  const next = () => {
    context.setCustomDrill(startRhythmDrill(type, model, current));
    setLastCustomDrillType(app, type);
    context.setStep(CustomDrillEditStep.TimeSignatures);
  };
  useStepNavigation(() => false, next);

  const types = kivDrillTypes.map((value) => ({ value, label: getString(`drill_type_${value}`, "drill_types") }));
  const numbered = (key: TextKey<"general">, count: number) =>
    listNumbers(count).map((number) => ({ value: number, label: formatString(key, "general", { number }) }));
  const noLevel = { value: 0, label: getString("custom_drill_select_level", "custom_drills") };
  const ofModel = { disabled: false, labelId: `${id}model` };
  return (
    <>
      <div id={`${id}type`}>
        <CustomDrillEditStepTitle context={context} step={1} titleKey="custom_drill_select_type" {...titleLines} />
      </div>
      <CustomDrillEditContent>
        <div className="KivTypeSelect">
          <EntrySelect entries={types} value={type} disabled={false} labelId={`${id}type`} onChange={choose} />
        </div>
      </CustomDrillEditContent>
      <div id={ofModel.labelId}>
        <CustomDrillEditStepTitle context={context} titleKey="custom_drill_use_existing_drill" {...titleLines} />
      </div>
      <CustomDrillEditContent>
        <div className="KivTypeSelect">
          <EntrySelect
            {...ofModel}
            entries={[noLevel, ...numbered("level_number", getNumberOfLevels(app))]}
            value={model?.level ?? 0}
            onChange={chooseModel}
          />
          {model && (
            <>
              <EntrySelect
                {...ofModel}
                entries={numbered("chapter_number", getNumberOfChapters(app, model.level))}
                value={model.chapter}
                onChange={(chapter) => chooseModel(model.level, chapter)}
              />
              <EntrySelect
                {...ofModel}
                entries={numbered("drill_number", getNumberOfDrills(app, model.level, model.chapter))}
                value={model.drill}
                onChange={(drill) => chooseModel(model.level, model.chapter, drill)}
              />
            </>
          )}
        </div>
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
