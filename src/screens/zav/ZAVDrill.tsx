import type { ComponentType } from "react";
import type { DrillContentProps } from "../../drills/DrillProps";
import type { ZAVDrillTypeTable } from "../../drills/DrillType";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { SoundBankLoadingGate } from "../../frame/SoundBankLoadingGate";
import { ChordDegreeRecognitionDrill } from "./ChordDegreeRecognitionDrill";
import { ChordRecognitionDrill } from "./ChordRecognitionDrill";
import { ChordSpellingDrill } from "./ChordSpellingDrill";
import { ChordSpellingRecognitionDrill } from "./ChordSpellingRecognitionDrill";
import { IntervalRecognitionDrill } from "./IntervalRecognitionDrill";
import { IntervalSpellingDrill } from "./IntervalSpellingDrill";
import { IntervalSpellingRecognitionDrill } from "./IntervalSpellingRecognitionDrill";
import { MelodicDictationDrill } from "./MelodicDictationDrill";
import { ScaleRecognitionDrill } from "./ScaleRecognitionDrill";
import { ScaleSpellingDrill } from "./ScaleSpellingDrill";
import { ScaleSpellingRecognitionDrill } from "./ScaleSpellingRecognitionDrill";

interface ZAVDrillProps {
  drillProps: DrillContentProps;
}

const screens: ZAVDrillTypeTable<ComponentType<ZAVDrillProps>> = {
  [ZAVDrillType.IntervalSpelling]: IntervalSpellingDrill,
  [ZAVDrillType.IntervalRecognition]: IntervalRecognitionDrill,
  [ZAVDrillType.IntervalSpellingRecognition]: IntervalSpellingRecognitionDrill,
  [ZAVDrillType.ChordSpelling]: ChordSpellingDrill,
  [ZAVDrillType.ChordRecognition]: ChordRecognitionDrill,
  [ZAVDrillType.ChordSpellingRecognition]: ChordSpellingRecognitionDrill,
  [ZAVDrillType.ScaleSpelling]: ScaleSpellingDrill,
  [ZAVDrillType.ScaleRecognition]: ScaleRecognitionDrill,
  [ZAVDrillType.ScaleSpellingRecognition]: ScaleSpellingRecognitionDrill,
  [ZAVDrillType.MelodicDictation]: MelodicDictationDrill,
  [ZAVDrillType.ChordDegreeRecognition]: ChordDegreeRecognitionDrill,
};

/** Asks the questions of the ear-training app. */
export function ZAVDrill({ drillProps }: ZAVDrillProps) {
  const Screen = screens[drillProps.drillType];
  return <SoundBankLoadingGate>{Screen && <Screen drillProps={drillProps} />}</SoundBankLoadingGate>;
}
