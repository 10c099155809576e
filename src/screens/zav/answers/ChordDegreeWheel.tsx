import { KeyModifier } from "../../../core/KeyboardShortcut";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { ScreenKey } from "../../../frame/keyboard/ScreenKey";
import { degreeKeys } from "../../../frame/drill/shortcuts/listAnswerShortcuts";
import { Wheel } from "../../../frame/wheel/Wheel";
import { getDegreeMarkup } from "../../../music/pitch/chordMarkup";
import type { KeyMode } from "../../../music/pitch/KeyMode";
import { InversionKeys, listInversionButtons } from "./InversionKeys";

interface ChordDegreeWheelProps {
  keyMode: KeyMode;
  /** Seventh chords in place of triads. */
  fourNotesChords: boolean;
  /** The highest one; 0 when the position is not asked. */
  inversions: number;
  /** What the drill asks for, by index; none: every degree of the key. */
  degrees?: readonly number[];
  onChordDegreeClick: (degree: number) => void;
  onInversionClick: (inversion: number) => void;
  tint: string;
  theme: ThemeMode;
}

/** The chords of a key. Every one has its key, whether or not the drill asks for it. */
export function ChordDegreeWheel(props: ChordDegreeWheelProps) {
  const { keyMode, fourNotesChords, inversions, onChordDegreeClick, onInversionClick, tint, theme } = props;
  const shortcuts = degreeKeys[keyMode];
  const degrees = props.degrees ?? [...shortcuts.keys()];
  return (
    <>
      <Wheel
        mainWheelButtons={degrees.map((degree) => ({
          id: degree,
          label: getDegreeMarkup(keyMode, fourNotesChords, degree),
          textSize: fourNotesChords ? "smallish" : "normal",
        }))}
        smallWheelButtons={inversions > 0 ? listInversionButtons(inversions) : undefined}
        onClickHandler={(id, isSmallWheel) => (isSmallWheel ? onInversionClick(id) : onChordDegreeClick(id))}
        tint={tint}
        theme={theme}
      />
      {shortcuts.map(([digit, ...modifiers], degree) => (
        <ScreenKey
          key={degree}
          shortcut={{ key: String(digit), modifiers }}
          onPress={() => {
            onChordDegreeClick(degree);
            return true;
          }}
        />
      ))}
      {inversions > 0 && (
        <InversionKeys inversions={inversions} modifiers={[KeyModifier.Ctrl]} onInversionClick={onInversionClick} />
      )}
    </>
  );
}
