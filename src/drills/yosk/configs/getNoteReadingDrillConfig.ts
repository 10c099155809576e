import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import type { CustomDrill } from "../../custom/CustomDrill";
import { getCustomNumberOfQuestions } from "../../custom/customDrillScoring";
import type { DrillContentProps } from "../../DrillProps";
import { getScoringRule } from "../../scoring/getScoringRule";
import { getArcadeContent } from "./arcadeDrills";
import { getClassicContent, getClassicNumberOfQuestions } from "./classicDrills";
import { getCustomContent } from "./customDrills";
import type { NoteReadingDrillConfig, ReadingContent } from "./NoteReadingDrillConfig";

export function getNoteReadingDrillConfig(props: DrillContentProps): NoteReadingDrillConfig {
  const [content, totalNumberOfQuestions] = getContentAndLength(props);
  const scoring = getScoringRule(props, totalNumberOfQuestions);
  const isInfinite = totalNumberOfQuestions === 0;
  return {
    ...content,
    drillMode: props.type,
    totalNumberOfQuestions,
    isInfinite,
    timeLimit: isInfinite ? 0 : scoring.timeLimit,
    maxWrongAnswers:
      props.type === DrillMode.Arcade
        ? AppConfig[AppId.YOSK].arcadeMaxNumberOfWrongAnswer
        : scoring.getMaxWrongAnswers(scoring.requiredStars),
    multipleClefs: content.availableClefs.length > 1,
    multipleKeySignatures: content.availableKeySignatures.length > 1,
  };
}

function getContentAndLength(props: DrillContentProps): [ReadingContent, number] {
  const ofCustom = (drill: CustomDrill): [ReadingContent, number] => [
    getCustomContent(drill),
    getCustomNumberOfQuestions(drill),
  ];
  switch (props.type) {
    case DrillMode.Classic:
      return [getClassicContent(props), getClassicNumberOfQuestions(props)];
    case DrillMode.Arcade:
      return [getArcadeContent(props.drill), 0];
    case DrillMode.CustomProgramDrill:
      return ofCustom(props.customProgramDrill.getCustomDrill(props.app));
    case DrillMode.QuickCustomDrill:
      return ofCustom(props.quickCustomDrill);
    case DrillMode.Easy:
      throw new Error("Yoskel has no easy mode");
  }
}
