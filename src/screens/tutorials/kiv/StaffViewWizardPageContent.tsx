import ButtonBase from "@mui/material/ButtonBase";
import { useEffect, useId, useRef } from "react";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { StaffView, type StaffViewHandle } from "../../../frame/canvas/StaffView";
import { WizardText } from "../WizardText";

/** In CSS pixels. */
export const wizardStaffSize = { width: 360, height: 120 };

/** A page of a tutorial that explains something on a staff, which it draws and plays itself. */
interface StaffPage {
  readonly text: string;
  /** A staff that is only looked at takes neither clicks nor the focus. */
  readonly shallWePlayBars: boolean;
  setStaffViewControllerRef(staffView: StaffViewHandle, theme: ThemeMode): void;
  replayBars(): void;
}

export function StaffViewWizardPageContent({ page, theme }: { page: StaffPage; theme: ThemeMode }) {
  const staffView = useRef<StaffViewHandle>(null);
  const textId = useId();
  useEffect(() => page.setStaffViewControllerRef(staffView.current!, theme), [page, theme]);

  return (
    <>
      <WizardText id={textId} text={page.text} />
      <ButtonBase
        component="div"
        disabled={!page.shallWePlayBars}
        aria-labelledby={textId}
        onClick={() => page.replayBars()}
      >
        <StaffView ref={staffView} theme={theme} {...wizardStaffSize} />
      </ButtonBase>
    </>
  );
}
