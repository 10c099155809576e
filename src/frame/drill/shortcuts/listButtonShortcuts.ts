import type { AppId } from "../../../core/AppId";
import { getString } from "../../../core/texts/getString";
import { TwoVoiceLayout } from "../../../core/choices/TwoVoiceLayout";
import { getUpperHand } from "../../../drills/kiv/tapping/voices";
import { anyKeyEntry, entry, press, type ShortcutEntry } from "./ShortcutEntry";

export interface ButtonShortcuts {
  correct?: boolean;
  replay?: boolean;
  pause?: boolean;
  /** The next button also validates. */
  validate?: boolean;
  noNextButton?: boolean;
  rhythmTapInput?: boolean;
  twoVoiceRhythmTapInput?: boolean;
  twoVoiceLayout?: TwoVoiceLayout;
  /** Leaves Enter to the tie. */
  rhythmInput?: boolean;
}

export function listButtonShortcuts(app: AppId, shortcuts: ButtonShortcuts): ShortcutEntry[] {
  const { correct, replay, pause, rhythmTapInput } = shortcuts;
  const text = (name: string) => getString(`drill_${name}`, "drill", app);
  const list: ShortcutEntry[] = [];
  if (correct) list.push(entry(text("button_correct"), press("Backspace")));
  if (replay) list.push(entry(text("button_replay"), press("r")));
  if (pause) list.push(entry(text("button_pause"), press("p")));
  return [...list, ...(rhythmTapInput ? listTapShortcuts(text, shortcuts) : listNextShortcut(text, shortcuts))];
}

type GetText = (name: string) => string;

const space = press(" ");
const enter = press("Enter");

function listNextShortcut(text: GetText, { noNextButton, validate, rhythmInput }: ButtonShortcuts): ShortcutEntry[] {
  if (noNextButton) return [];
  const names = ["button_next", "button_start", ...(validate ? ["button_validate"] : [])];
  const label = names.map(text).join(" / ");
  return [rhythmInput ? entry(label, space) : anyKeyEntry(label, space, enter)];
}

/** The keys that tap also start the drill. */
function listTapShortcuts(text: GetText, shortcuts: ButtonShortcuts): ShortcutEntry[] {
  const { noNextButton, twoVoiceRhythmTapInput, twoVoiceLayout = TwoVoiceLayout.topRight_bottomLeft } = shortcuts;
  const start = text("button_start");
  const tap = (name: string) => (noNextButton ? text(name) : `${text(name)} / ${start}`);
  const next = noNextButton ? [] : [entry(`${text("button_next")} / ${start}`, press("n"))];
  if (!twoVoiceRhythmTapInput) return [...next, anyKeyEntry(tap("tap"), space, enter)];
  // Enter lies at the right hand, and the upper voice belongs to whichever hand the layout gives it.
  const keys = getUpperHand(twoVoiceLayout) === "left" ? [space, enter] : [enter, space];
  return [...next, entry(tap("tap_first_voice"), keys[0]!), entry(tap("tap_second_voice"), keys[1]!)];
}
