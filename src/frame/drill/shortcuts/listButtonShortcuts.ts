/*
 * Lists the keys of the buttons under a drill. Correct, replay and pause come first, each only if
 * the screen has it. After them comes one of two endings: in tapping drills Space and Enter are
 * the tapping keys, and otherwise they press the next button.
 */
import type { AppId } from "../../../core/AppId";
import { getString } from "../../../core/texts/getString";
import { TwoVoiceLayout } from "../../../core/choices/TwoVoiceLayout";
import type { TextKey } from "../../../core/texts/TextKey";
import { getUpperHand } from "../../../drills/kiv/tapping/voices";
import { anyKeyEntry, entry, press, type ShortcutEntry } from "./ShortcutEntry";

export interface ButtonShortcuts {
  correct?: boolean;
  replay?: boolean;
  pause?: boolean;
  /** The next button also validates. */
  validate?: boolean;
  /**
   * Also takes the word for start out of the labels of the tapping keys.
   */
  noNextButton?: boolean;
  rhythmTapInput?: boolean;
  /**
   * Read only together with rhythmTapInput, as is the layout below.
   */
  twoVoiceRhythmTapInput?: boolean;
  twoVoiceLayout?: TwoVoiceLayout;
  /** Leaves Enter to the tie. */
  rhythmInput?: boolean;
}

export function listButtonShortcuts(app: AppId, shortcuts: ButtonShortcuts): ShortcutEntry[] {
  const { correct, replay, pause, rhythmTapInput } = shortcuts;
  const text = (key: TextKey<"drill">) => getString(key, "drill", app);
  const list: ShortcutEntry[] = [];
  if (correct) list.push(entry(text("drill_button_correct"), press("Backspace")));
  if (replay) list.push(entry(text("drill_button_replay"), press("r")));
  if (pause) list.push(entry(text("drill_button_pause"), press("p")));
  return [...list, ...(rhythmTapInput ? listTapShortcuts(text, shortcuts) : listNextShortcut(text, shortcuts))];
}

type GetText = (key: TextKey<"drill">) => string;

const space = press(" ");
const enter = press("Enter");

function listNextShortcut(text: GetText, { noNextButton, validate, rhythmInput }: ButtonShortcuts): ShortcutEntry[] {
  // Without the button its other labels, start and validate, have no line either.
  if (noNextButton) return [];
  const labels = [text("drill_button_next"), text("drill_button_start")];
  if (validate) labels.push(text("drill_button_validate"));
  const label = labels.join(" / ");
  // When rhythms are written, Enter is not offered here, so Space stands alone.
  return [rhythmInput ? entry(label, space) : anyKeyEntry(label, space, enter)];
}

/** The keys that tap also start the drill. */
function listTapShortcuts(text: GetText, shortcuts: ButtonShortcuts): ShortcutEntry[] {
  const { noNextButton, twoVoiceRhythmTapInput, twoVoiceLayout = TwoVoiceLayout.topRight_bottomLeft } = shortcuts;
  const start = text("drill_button_start");
  const tap = (key: TextKey<"drill">) => (noNextButton ? text(key) : `${text(key)} / ${start}`);
  // Space and Enter are taken by tapping, so the next button gets N.
  const next = noNextButton ? [] : [entry(`${text("drill_button_next")} / ${start}`, press("n"))];
  // With one voice both keys tap the same, hence a single line.
  if (!twoVoiceRhythmTapInput) return [...next, anyKeyEntry(tap("drill_tap"), space, enter)];
  // Enter lies at the right hand, and the upper voice belongs to whichever hand the layout gives it.
  const keys = getUpperHand(twoVoiceLayout) === "left" ? [space, enter] : [enter, space];
  // The first voice is the upper one. With the upper voice at the right, keys is Enter, Space, so
  // Enter taps the first voice and Space the second.
  return [...next, entry(tap("drill_tap_first_voice"), keys[0]!), entry(tap("drill_tap_second_voice"), keys[1]!)];
}
