import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { ArcadeDrill } from "../../ArcadeDrill";
import { ClassicModeDrill } from "../../ClassicModeDrill";
import { CustomDrill } from "../../custom/CustomDrill";
import { getCustomNumberOfQuestions } from "../../custom/customDrillScoring";
import type { DrillContentProps } from "../../DrillProps";
import { EasyDrill } from "../../EasyDrill";
import { getDrill } from "../../getDrill";
import { getScoringRule } from "../../scoring/getScoringRule";
import { ZAVDrillType } from "../../ZAVDrillType";
import { chordDegreeRecognitionConfigs } from "./chordDegreeConfigs";
import { chordRecognitionConfigs, chordSpellingConfigs, chordSpellingRecognitionConfigs } from "./chordConfigs";
import type { ConfigBuilders, TypeConfig } from "./ConfigBuilders";
import {
  intervalRecognitionConfigs,
  intervalSpellingConfigs,
  intervalSpellingRecognitionConfigs,
} from "./intervalConfigs";
import { melodicDictationConfigs } from "./melodicDictationConfigs";
import { scaleRecognitionConfigs, scaleSpellingConfigs, scaleSpellingRecognitionConfigs } from "./scaleConfigs";
import type { ZAVDrillConfig, ZAVDrillConfigs } from "../ZAVDrillConfig";

const builders: { readonly [Type in ZAVDrillType]: ConfigBuilders<Type> } = {
  [ZAVDrillType.IntervalSpelling]: intervalSpellingConfigs,
  [ZAVDrillType.IntervalRecognition]: intervalRecognitionConfigs,
  [ZAVDrillType.IntervalSpellingRecognition]: intervalSpellingRecognitionConfigs,
  [ZAVDrillType.ChordSpelling]: chordSpellingConfigs,
  [ZAVDrillType.ChordRecognition]: chordRecognitionConfigs,
  [ZAVDrillType.ChordSpellingRecognition]: chordSpellingRecognitionConfigs,
  [ZAVDrillType.ScaleSpelling]: scaleSpellingConfigs,
  [ZAVDrillType.ScaleRecognition]: scaleRecognitionConfigs,
  [ZAVDrillType.ScaleSpellingRecognition]: scaleSpellingRecognitionConfigs,
  [ZAVDrillType.MelodicDictation]: melodicDictationConfigs,
  [ZAVDrillType.ChordDegreeRecognition]: chordDegreeRecognitionConfigs,
};

/** Builds the settings of a run. They are new for every run, so that nothing is left over from the one before. */
export function getZAVDrillConfig<Type extends ZAVDrillType>(
  type: Type,
  props: DrillContentProps,
): ZAVDrillConfigs[Type] {
  const drill = getDrill(props);
  const { totalNumberOfQuestions: ownNumber, ...typeConfig } = buildTypeConfig(type, drill);
  const totalNumberOfQuestions = getNumberOfQuestions(drill, ownNumber);
  const scoring = getScoringRule(props, totalNumberOfQuestions);
  const isArcade = props.type === DrillMode.Arcade;
  const isInfinite = totalNumberOfQuestions === 0;
  const config: ZAVDrillConfig = {
    drillMode: props.type,
    drill,
    totalNumberOfQuestions,
    timeLimit: isInfinite ? 0 : scoring.timeLimit,
    maxWrongAnswers: isArcade
      ? AppConfig[AppId.ZAV].arcadeMaxNumberOfWrongAnswer
      : scoring.getMaxWrongAnswers(scoring.requiredStars),
    isInfinite,
  };
  // The compiler does not see that both parts together are the whole.
  return { ...config, ...typeConfig } as unknown as ZAVDrillConfigs[Type];
}

function buildTypeConfig<Type extends ZAVDrillType>(type: Type, drill: ZAVDrillConfig["drill"]): TypeConfig<Type> {
  const { classic, easy, arcade, custom }: ConfigBuilders<Type> = builders[type];
  if (drill instanceof ClassicModeDrill) return classic(drill);
  if (drill instanceof EasyDrill && easy) return easy(drill);
  if (drill instanceof ArcadeDrill && arcade) return arcade(drill);
  if (drill instanceof CustomDrill) return custom(drill);
  throw new Error(`Drill type ${type} has no such drills`);
}

/** 0 for a run without an end. */
function getNumberOfQuestions(drill: ZAVDrillConfig["drill"], ownNumber?: number): number {
  if (drill instanceof ArcadeDrill) return 0;
  const config = AppConfig[AppId.ZAV];
  if (drill instanceof EasyDrill) return ownNumber ?? config.defaultNumberOfQuestionsEasy;
  if (drill instanceof CustomDrill) return getCustomNumberOfQuestions(drill);
  return ownNumber ?? config.defaultNumberOfQuestions;
}
