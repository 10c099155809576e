import { KeyModifier } from "../../../core/KeyboardShortcut";
import { ScreenKey } from "../../../frame/keyboard/ScreenKey";

interface PlaceKeysProps {
  /** Of the answers. */
  count: number;
  onPress: (place: number) => void;
}

const digits = ["1", "2", "3", "4", "5", "6", "7", "8", "9", "0"];
const shortcuts = [[], [KeyModifier.Alt]].flatMap((modifiers) => digits.map((key) => ({ key, modifiers })));

/** The digits stand for the answers in their order. Alt begins a second row of them. */
export function PlaceKeys({ count, onPress }: PlaceKeysProps) {
  return shortcuts.slice(0, count).map((shortcut, place) => (
    <ScreenKey
      key={place}
      shortcut={shortcut}
      onPress={() => {
        onPress(place);
        return true;
      }}
    />
  ));
}
