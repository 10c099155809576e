import { AppId } from "../../../core/AppId";
import { AppButtonType } from "../../../core/theme/AppButtonType";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { FreePracticeRun } from "../../../drills/kiv/freePractice/FreePracticeRun";
import { AppButton } from "../../../frame/AppButton";
import { Icon } from "../../../frame/icons/Icon";
import { useTexts } from "../../../frame/useTexts";
import { PlayButton } from "../PlayButton";
import type { UndoOffers } from "./useUndoOffers";

interface FreePracticeButtonBarProps {
  run: FreePracticeRun;
  undoOffers: UndoOffers;
  theme: ThemeMode;
}

/** One staff less, play or stop, one staff more. */
export function FreePracticeButtonBar({ run, undoOffers, theme }: FreePracticeButtonBarProps) {
  const { getString } = useTexts(AppId.KIV);
  const roundButton = (label: string, strokes: string, onClick: () => void) => (
    <AppButton
      buttonType={AppButtonType.Blue}
      theme={theme}
      circleButton
      width={52}
      height={52}
      aria-label={label}
      tooltip={label}
      onClick={onClick}
    >
      <Icon>
        <path d={strokes} stroke="currentColor" strokeWidth="2.5" strokeLinecap="round" />
      </Icon>
    </AppButton>
  );
  const removeStaff = () => {
    const undo = run.removeStaff();
    if (undo) undoOffers.add(getString("free_practice_staff_removed_message", "free_practice"), undo);
  };
  return (
    <div className="FreePractice__ButtonBar">
      {roundButton(getString("free_practice_button_remove_staff", "free_practice"), "M5 12h14", removeStaff)}
      <PlayButton player={run.player} theme={theme} />
      {roundButton(getString("free_practice_button_add_staff", "free_practice"), "M5 12h14M12 5v14", () =>
        run.addStaff(),
      )}
    </div>
  );
}
