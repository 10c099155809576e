import type { ComponentType } from "react";
import { useStore } from "zustand";
import { KIVDrillType } from "../../core/KIVDrillType";
import { DataStore } from "../../core/stores/DataStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { isADictationDrill } from "../../drills/rhythm/rhythmDrillTypes";
import { SoundBankLoadingGate } from "../../frame/SoundBankLoadingGate";
import { Calibrate } from "./calibration/Calibrate";
import { RhythmDictations } from "./dictation/RhythmDictations";
import { RhythmImitation } from "./imitation/RhythmImitation";
import { RhythmReading } from "./reading/RhythmReading";

interface RhythmDrillProps {
  drillProps: DrillContentProps;
}

const screens: Readonly<Record<KIVDrillType, ComponentType<RhythmDrillProps>>> = {
  [KIVDrillType.RhythmImitation]: RhythmImitation,
  [KIVDrillType.RhythmReading]: RhythmReading,
  [KIVDrillType.TwoVoiceRhythmReading]: RhythmReading,
  [KIVDrillType.RhythmDictations]: RhythmDictations,
  [KIVDrillType.TwoVoiceRhythmDictations]: RhythmDictations,
};

/** Asks the questions of the rhythm app. Taps can be judged only once it is known how late they arrive. */
export function RhythmDrill({ drillProps }: RhythmDrillProps) {
  const type = drillProps.drillType as KIVDrillType;
  const isCalibrated = useStore(DataStore, (state) => state.audioLatency > 0);
  const Screen = screens[type];
  return (
    <SoundBankLoadingGate>
      {isCalibrated || isADictationDrill(type) ? <Screen drillProps={drillProps} /> : <Calibrate />}
    </SoundBankLoadingGate>
  );
}
