import type { MIDIInputName } from "../../core/stores/settingsDefaults";

type NamedInput = Pick<MIDIPort, "manufacturer" | "name">;

/** Inputs are known by their names: the system's ids change when a cable goes into another socket. */
export function includesInput(inputs: readonly NamedInput[], input: NamedInput): boolean {
  return inputs.some(({ manufacturer, name }) => manufacturer === input.manufacturer && name === input.name);
}

/** The list after a choice among the connected inputs. An instrument that is unplugged just now stays excluded. */
export function updateExcludedInputs(
  excluded: readonly MIDIInputName[],
  connected: readonly MIDIInputName[],
  unwanted: readonly MIDIInputName[],
): MIDIInputName[] {
  return [...excluded.filter((input) => !includesInput(connected, input)), ...unwanted];
}
