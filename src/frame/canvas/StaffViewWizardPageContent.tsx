import ButtonBase from "@mui/material/ButtonBase";
import { useEffect, useId, useRef } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { Utils } from "../../core/utils/Utils";
import { RichText } from "../RichText";
import { StaffView, type StaffViewHandle } from "./StaffView";

/** In CSS pixels. */
export const wizardStaffSize = { width: 360, height: 120 };

/** A page of a tutorial that explains something on a staff, which it draws and plays itself. */
interface StaffPage {
  readonly text: string;
  /** A staff that is only looked at is no button. */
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
      <div id={textId} className="Wizard__Page__Text">
        <RichText markup={Utils.nlToBr(page.text)} />
      </div>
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
