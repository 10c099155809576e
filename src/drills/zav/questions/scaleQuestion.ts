import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { getScaleMarkup } from "../../../music/pitch/getScaleMarkup";
import type { Note } from "../../../music/pitch/Note";
import type { Scale } from "../../../music/pitch/Scale";
import type { Split } from "../../run/DrillItemStatistics";
import { countItem } from "./countItem";
import type { Phrase } from "../Phrase";
import type { ZAVDrillState } from "../ZAVDrillState";

// What the drills on scales have in common, whether they are heard or read.

/** A scale on one of its tonics. */
export interface AskedScale {
  readonly scale: Scale;
  readonly tonic: Note;
}

export interface ScaleDrillState<Asked extends AskedScale = AskedScale> extends ZAVDrillState {
  /** The open question, or the last one. */
  asked?: Asked;
}

/** Major and ionian sound alike and are different answers. No drill offers both. */
export const isRightScale = (asked: AskedScale | undefined, answer: Scale) =>
  asked?.scale.getType() === answer.getType();

export const buildScale = ({ scale, tonic }: AskedScale): Note[] => scale.getNotes(tonic, []);

/** To the ear a scale ends with its octave. */
export function getScalePhrase({ scale, tonic }: AskedScale): Phrase {
  return { notes: scale.getNotes(tonic, [], true), speed: AppConfig[AppId.ZAV].arpeggiationSpeed };
}

export function countScale({ asked, items }: ScaleDrillState, isCorrect: boolean, splits?: readonly Split[]): void {
  if (!asked) return;
  const type = asked.scale.getType();
  countItem(items, { key: type, name: getScaleMarkup(type), sortOrder: type }, isCorrect, splits);
}
