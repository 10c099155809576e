import type { MouseEvent } from "react";
import { NoteNaming } from "../../core/choices/NoteNaming";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { shouldBeDisplayedLowercase } from "../../drills/yosk/noteNamings";
import { Alteration } from "../../music/pitch/Alteration";
import { nameNote } from "../../music/pitch/nameNote";
import { NoteName } from "../../music/pitch/NoteName";
import { fitNoteNames } from "./fitNoteNames";
import "./Keyboard.css";
import { layoutBlackKeys, stepLetter, type KeyboardSize } from "./layoutKeyboard";

/** The names appear from left to right within this time. */
const namesSpreadMs = 600;

export interface KeyboardInputProps {
  noteNameLanguage?: NoteNaming;
  noNoteNames?: boolean;
  onWhiteKeyInput?: (letter: NoteName) => void;
  /** Gets the letter of the white key to the left. */
  onBlackKeyInput?: (letter: NoteName) => void;
  theme: ThemeMode;
}

interface KeyboardProps extends KeyboardInputProps, Partial<KeyboardSize> {
  width: number;
  height: number;
  textSizeReduction?: number;
  animated?: boolean;
  disabled?: boolean;
}

/** The keys of a piano. */
export function Keyboard(props: KeyboardProps) {
  const { width, height, numberOfKeys = 7, startingNote = NoteName.C, noteNameLanguage = NoteNaming.English } = props;
  const { noNoteNames = false, textSizeReduction = 1, animated = true, disabled = false, theme } = props;
  const whiteKeys = Array.from({ length: numberOfKeys }, (_, place) => stepLetter(startingNote, place));
  const blackKeys = layoutBlackKeys({ width, height, numberOfKeys, startingNote });
  const name = (letter: NoteName, alteration = Alteration.Natural) => {
    const text = nameNote(letter, alteration, noteNameLanguage).replace("#", "♯");
    return shouldBeDisplayedLowercase(noteNameLanguage) ? text.toLowerCase() : text;
  };
  return (
    <div
      className={`Keyboard Keyboard--${theme}${animated ? " Keyboard--animated" : ""}`}
      role="group"
      style={{ width, height, fontSize: fitNoteNames(18 * textSizeReduction, noteNameLanguage) }}
    >
      {whiteKeys.map((letter, place) => (
        <button
          key={place}
          className="Keyboard__WhiteKey"
          aria-label={name(letter)}
          disabled={disabled}
          {...pressing(() => props.onWhiteKeyInput?.(letter))}
        >
          {!noNoteNames && (
            <span className="Keyboard__Name" style={{ animationDelay: `${(place * namesSpreadMs) / numberOfKeys}ms` }}>
              {name(letter)}
            </span>
          )}
        </button>
      ))}
      {blackKeys.map(({ letter, ...box }, place) => (
        <button
          key={place}
          className="Keyboard__BlackKey"
          aria-label={name(letter, Alteration.Sharp)}
          disabled={disabled}
          style={box}
          {...pressing(() => props.onBlackKeyInput?.(letter))}
        />
      ))}
    </div>
  );
}

/** A key answers when it goes down, as on an instrument. */
function pressing(onPress: () => void) {
  return {
    onPointerDown: (event: MouseEvent) => event.button === 0 && onPress(),
    // A click without a count comes from the computer's keyboard, where no pointer went down before.
    onClick: (event: MouseEvent) => event.detail === 0 && onPress(),
    // The focus stays where it is, or the space bar would strike the key again.
    onMouseDown: (event: MouseEvent) => event.preventDefault(),
  };
}
