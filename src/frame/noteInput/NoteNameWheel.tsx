import type { NoteNaming } from "../../core/choices/NoteNaming";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { Alteration } from "../../music/pitch/Alteration";
import { nameNote } from "../../music/pitch/nameNote";
import { allLetters, NoteName } from "../../music/pitch/NoteName";
import { Wheel } from "../wheel/Wheel";
import type { WheelButtonItem } from "../wheel/WheelButtonItem";
import { fitNoteNames } from "./fitNoteNames";

const { C, D, E, F, G, A, B } = NoteName;

/** Each stands between the two letters that it lies between in pitch. */
const alteredLetters = { [Alteration.Sharp]: allLetters, [Alteration.Flat]: [D, E, F, G, A, B, C] };

interface NoteNameWheelProps {
  language: NoteNaming;
  /** Adds an inner ring of sharps or of flats. */
  alterationType?: Alteration.Sharp | Alteration.Flat;
  onNoteInput?: (letter: NoteName) => void;
  onAlteredNoteInput?: (letter: NoteName) => void;
  animated?: boolean;
  disabled?: boolean;
  sizeReduction?: number;
  tint?: string;
  theme: ThemeMode;
}

/** The names of the notes on a wheel. */
export function NoteNameWheel(props: NoteNameWheelProps) {
  const { language, alterationType, onNoteInput, onAlteredNoteInput, sizeReduction = 1 } = props;
  const toButtons = (ids: readonly NoteName[], alteration: Alteration, sizePx: number) =>
    ids.map((id): WheelButtonItem<NoteName> => ({
      id,
      label: nameNote(id, alteration, language, "[", "]"),
      textSize: "custom",
      textSizePx: fitNoteNames(sizePx * sizeReduction, language, alteration !== Alteration.Natural),
    }));
  return (
    <Wheel
      mainWheelButtons={toButtons(allLetters, Alteration.Natural, 28)}
      smallWheelButtons={alterationType && toButtons(alteredLetters[alterationType], alterationType, 23)}
      smallWheelRelativeSize={0.6}
      smallWheelPositionDelta={0.5}
      onClickHandler={(letter, isAltered) => (isAltered ? onAlteredNoteInput : onNoteInput)?.(letter)}
      useOnPointerDown
      animated={props.animated}
      disabled={props.disabled}
      tint={props.tint}
      theme={props.theme}
    />
  );
}
