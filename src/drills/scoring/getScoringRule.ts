import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import type { KIVDrillType } from "../../core/KIVDrillType";
import type { DrillConfig } from "../rhythm/DrillConfig";
import {
  getArcadeScoring,
  getClassicEarTrainingScoring,
  getClassicReadingScoring,
  getEasyScoring,
} from "./builtInScoring";
import { getNumber } from "../classicNumbering";
import { getCustomDrillScoring, getCustomRhythmScoring } from "../custom/customDrillScoring";
import type { DrillContentProps } from "../DrillProps";
import { getRhythmScoring } from "./rhythmScoring";
import type { PointsRule, ScoringRule, ModeRule } from "./scoring";

/** Finds the rule by which the runs of a drill are judged. That of a rhythm drill follows from its configuration. */
export function getScoringRule(
  props: DrillContentProps,
  numberOfQuestions: number,
  rhythmConfig?: DrillConfig,
): ScoringRule {
  return { ...getPointsRule(props, numberOfQuestions, rhythmConfig), ...getModeRule(props) };
}

function getPointsRule(props: DrillContentProps, numberOfQuestions: number, rhythmConfig?: DrillConfig): PointsRule {
  if (props.type === DrillMode.CustomProgramDrill || props.type === DrillMode.QuickCustomDrill) {
    const drill =
      props.type === DrillMode.QuickCustomDrill
        ? props.quickCustomDrill
        : props.customProgramDrill.getCustomDrill(props.app);
    return rhythmConfig ? getCustomRhythmScoring(drill, rhythmConfig) : getCustomDrillScoring(drill, numberOfQuestions);
  }
  if (rhythmConfig) return getRhythmScoring(props.drillType as KIVDrillType, rhythmConfig);
  switch (props.type) {
    case DrillMode.Classic: {
      const number = getNumber(props.app, props.level, props.chapter, props.drill);
      return props.app === AppId.YOSK
        ? getClassicReadingScoring(number)
        : getClassicEarTrainingScoring(number, numberOfQuestions);
    }
    case DrillMode.Easy:
      return getEasyScoring(numberOfQuestions);
    case DrillMode.Arcade:
      return getArcadeScoring(props.app);
  }
}

function getModeRule(props: DrillContentProps): ModeRule {
  switch (props.type) {
    case DrillMode.Classic:
    case DrillMode.Easy:
      return { countsWrongAnswers: false, givesStars: true, requiredStars: AppConfig[props.app].requiredStars };
    case DrillMode.Arcade:
      return { countsWrongAnswers: true, givesStars: false, requiredStars: 0 };
    case DrillMode.CustomProgramDrill: {
      const { customProgram: program } = props;
      const requiredStars = program.getRequiredStars();
      return { countsWrongAnswers: false, givesStars: program.areStarsEnabled(), requiredStars };
    }
    case DrillMode.QuickCustomDrill:
      return { countsWrongAnswers: false, givesStars: false, requiredStars: 0 };
  }
}
