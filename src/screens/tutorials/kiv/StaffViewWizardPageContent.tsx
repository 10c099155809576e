import ButtonBase from "@mui/material/ButtonBase";
import { useEffect, useId, useRef, useState } from "react";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { StaffView, type StaffViewHandle } from "../../../frame/canvas/StaffView";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { WizardText } from "../WizardText";
import { placeCount, type CountedSyllable } from "./placeCount";
import "./StaffViewWizardPageContent.css";

/** In CSS pixels. */
export const wizardStaffSize = { width: 360, height: 120 };

/** A page of a tutorial that explains something on a staff, which it draws and plays itself. */
interface StaffPage {
  /** Its last line may count the staff: "1 (2)-and 3-la-li". */
  readonly text: string;
  /** A staff that is only looked at takes neither clicks nor the focus. */
  readonly shallWePlayBars: boolean;
  setStaffViewControllerRef(
    staffView: StaffViewHandle,
    theme: ThemeMode,
    onRendered: (staff: PositionedStaff) => void,
  ): void;
  replayBars(): void;
}

const countLine = /\s*<span class="count">(.*)<\/span>$/;

export function StaffViewWizardPageContent({ page, theme }: { page: StaffPage; theme: ThemeMode }) {
  const staffView = useRef<StaffViewHandle>(null);
  const textId = useId();
  const [syllables, setSyllables] = useState<readonly CountedSyllable[]>([]);
  const count = countLine.exec(page.text)?.[1];
  useEffect(
    () =>
      page.setStaffViewControllerRef(staffView.current!, theme, (staff) =>
        setSyllables(count ? placeCount(count, staff, staffView.current!.getPixelRatio()) : []),
      ),
    [page, theme, count],
  );

  return (
    <>
      <WizardText id={textId} text={page.text.replace(countLine, "")} />
      <div className="CountedStaff" style={{ width: wizardStaffSize.width }}>
        {count && (
          <p className="CountedStaff__Count">
            {syllables.map(({ text, isSilent, x }, index) => (
              <span key={index} className={isSilent ? "CountedStaff__SilentSyllable" : undefined} style={{ left: x }}>
                {text}
              </span>
            ))}
          </p>
        )}
        <ButtonBase
          component="div"
          disabled={!page.shallWePlayBars}
          aria-labelledby={textId}
          // A click leaves the focus where it is, so that Space and Enter go on turning the pages.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => page.replayBars()}
        >
          <StaffView ref={staffView} theme={theme} {...wizardStaffSize} />
        </ButtonBase>
      </div>
    </>
  );
}
