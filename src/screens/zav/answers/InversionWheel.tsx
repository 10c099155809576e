import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { Wheel } from "../../../frame/wheel/Wheel";
import { InversionKeys, listInversionButtons } from "./InversionKeys";

interface InversionWheelProps {
  /** The highest one. */
  inversions: number;
  onInversionClick: (inversion: number) => void;
  tint: string;
  theme: ThemeMode;
}

/** The answers of the drills on a single chord, of which only the position is asked. */
export function InversionWheel({ inversions, onInversionClick, tint, theme }: InversionWheelProps) {
  return (
    <>
      <Wheel
        mainWheelButtons={listInversionButtons(inversions)}
        onClickHandler={onInversionClick}
        tint={tint}
        theme={theme}
      />
      <InversionKeys inversions={inversions} onInversionClick={onInversionClick} />
    </>
  );
}
