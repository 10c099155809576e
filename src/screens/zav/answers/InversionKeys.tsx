import type { KeyModifier } from "../../../core/KeyboardShortcut";
import { ScreenKey } from "../../../frame/keyboard/ScreenKey";

interface InversionKeysProps {
  /** The highest one. */
  inversions: number;
  /** The keys held with a digit, where the plain digits name something else. */
  modifiers?: readonly KeyModifier[];
  onInversionClick: (inversion: number) => void;
}

/** For the wheels on which positions are asked: a button for root position and each inversion. */
export const listInversionButtons = (inversions: number) =>
  Array.from({ length: inversions + 1 }, (_, inversion) => ({ id: inversion, label: String(inversion) }));

/** The keys of these buttons. */
export function InversionKeys({ inversions, modifiers, onInversionClick }: InversionKeysProps) {
  return listInversionButtons(inversions).map(({ id, label }) => (
    <ScreenKey
      key={id}
      shortcut={{ key: label, modifiers }}
      onPress={() => {
        onInversionClick(id);
        return true;
      }}
    />
  ));
}
