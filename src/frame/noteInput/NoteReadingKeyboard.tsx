import { useRef, useState } from "react";
import type { SmartKeyboardConfiguration } from "../../drills/custom/SmartKeyboardConfiguration";
import { useResize } from "../useResize";
import { Keyboard, type KeyboardInputProps } from "./Keyboard";
import { fitKeyboard } from "./layoutKeyboard";
import "./NoteReadingKeyboard.css";

interface NoteReadingKeyboardProps extends KeyboardInputProps {
  /** Without it the octave of C lies in the middle. */
  smartKeyboardConfiguration?: SmartKeyboardConfiguration;
}

/** A piano with as many keys as its place has room for. */
export function NoteReadingKeyboard({ smartKeyboardConfiguration, ...input }: NoteReadingKeyboardProps) {
  const zone = useRef<HTMLDivElement>(null);
  const [room, setRoom] = useState<{ width: number; height: number; isFirst: boolean }>();
  useResize(
    zone,
    (width, height) => setRoom({ width, height, isFirst: true }),
    (width, height) => setRoom({ width, height, isFirst: false }),
  );
  return (
    <div ref={zone} className="NoteReadingKeyboard">
      {room && (
        <Keyboard
          {...input}
          {...fitKeyboard(room.width, room.height, smartKeyboardConfiguration)}
          animated={room.isFirst}
        />
      )}
    </div>
  );
}
