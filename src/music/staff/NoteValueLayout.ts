import { NoteLength } from "../rhythm/NoteLength";
import type { NoteValue } from "../rhythm/NoteValue";
import type { Tuplet } from "../rhythm/Tuplet";

/** The place of a note in the group of notes that one beam joins. */
export enum BeamStatus {
  None = 0,
  First = 1,
  Inner = 2,
  Last = 3,
}

/** A note value of a bar with all that has to be known to draw it. */
export interface NoteValueLayout {
  readonly noteValue: NoteValue;
  /** In whole notes, as it is played: shorter or longer than written inside a tuplet. */
  readonly length: number;
  /** Beats are counted from 1. */
  readonly startBeat: number;
  /** A note value that ends with a beat ends in that beat, not in the next one. */
  readonly endBeat: number;
  readonly isAtTheStartOfABeat: boolean;
  readonly isAtTheEndOfABeat: boolean;
  /** Whether two like it could follow from its start before the next longer length begins: 1/8 in the first 1/4. */
  readonly isFirstOfAPair: boolean;
  isATieStart: boolean;
  readonly isATieEnd: boolean;
  readonly tuplet: Tuplet | undefined;
  readonly isATupletStart: boolean;
  readonly isATupletEnd: boolean;
  beamStatus: BeamStatus;
  /** Whether its beam joins a thirty-second, so that all stems of the group are longer. */
  thirtySecondBeam: boolean;
  /** The least distance to the next note value, in canvas pixels, for what style and size decide, such as dots. */
  leastSpacePx: number;
  /** Its share of the room for notes in the bar, and the shares in front of it. */
  allocatedSpace: number;
  startPosition: number;
  /** The middle of the head or rest, in canvas pixels. */
  positionPx: number;
}

/** The properties of a note on which its stem and flag depend. */
export type Stem = Pick<NoteValueLayout, "noteValue" | "beamStatus" | "thirtySecondBeam">;

/** Such a rest is drawn a bit further right than its place. */
export function isRestBehindAFlag(bar: readonly NoteValueLayout[], index: number): boolean {
  return index > 0 && bar[index]!.noteValue.isRest() && hasFlag(bar[index - 1]!);
}

export function hasFlag({ noteValue, beamStatus }: Stem): boolean {
  return noteValue.isNote() && noteValue.isValueSmallerThan(NoteLength.Quarter) && beamStatus === BeamStatus.None;
}
