import type { DrillContentProps } from "../../drills/DrillProps";
import { SoundBankLoadingGate } from "../../frame/SoundBankLoadingGate";
import { NoteReading } from "./NoteReading";

/** Asks the questions of the reading app. */
export function NoteReadingDrill({ drillProps }: { drillProps: DrillContentProps }) {
  return (
    <SoundBankLoadingGate>
      <NoteReading drillProps={drillProps} />
    </SoundBankLoadingGate>
  );
}
