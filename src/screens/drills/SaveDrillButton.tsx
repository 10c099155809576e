import { useRef } from "react";
import type { AppId } from "../../core/AppId";
import { getKeyboardShortcutString, KeyModifier } from "../../core/KeyboardShortcut";
import { displaySimpleSnack } from "../../core/snacks";
import { reportStorageFailure } from "../../drills/custom/reportStorageFailure";
import { HeaderButton } from "../../frame/header/HeaderButton";
import { useKeyboardShortcut } from "../../frame/keyboard/useKeyboardShortcut";
import { useFocusReturn } from "../../frame/navigation/useFocusReturn";
import { useTexts } from "../../frame/useTexts";
import { SaveIcon } from "./SaveIcon";

const shortcut = { key: "s", modifiers: [KeyModifier.Ctrl] };

interface SaveDrillButtonProps {
  app: AppId;
  save: () => Promise<void>;
}

/** Keeps a custom drill that is being played before it was saved. */
export function SaveDrillButton({ app, save }: SaveDrillButtonProps) {
  const { getString } = useTexts();
  // The drill counts as unsaved until it is stored. Until then, a second click would store it twice.
  const isSaving = useRef(false);
  const saveOnce = async () => {
    if (isSaving.current) return;
    isSaving.current = true;
    try {
      await save();
      displaySimpleSnack(getString("snack_message_drill_saved", "custom_training", app));
    } catch (thrownError) {
      reportStorageFailure(app, thrownError);
    } finally {
      isSaving.current = false;
    }
  };
  useKeyboardShortcut(shortcut, () => {
    void saveOnce();
    return true;
  });
  useFocusReturn();
  const label = getString("dialog_save", "custom_training", app);
  return (
    <HeaderButton tooltip={`${label} (${getKeyboardShortcutString(shortcut)})`} onClick={() => void saveOnce()}>
      <SaveIcon />
    </HeaderButton>
  );
}
