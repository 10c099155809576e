import { NoteValue } from "./NoteValue";
import { Tie } from "./Tie";
import { Tuplet } from "./Tuplet";

/** The shared item that an item of a bar equals, by which it can be looked up. */
export function getClassVariable(item: unknown): NoteValue | Tuplet | Tie | undefined {
  if (item instanceof NoteValue) return NoteValue.get(item.fraction, item.type);
  if (item instanceof Tuplet) return Tuplet.get(item.noteValue.value, item.firstNumber, item.secondNumber);
  return item instanceof Tie ? Tie.INSTANCE : undefined;
}
