import { memo, type MouseEvent, type ReactNode, type Ref, useImperativeHandle, useRef } from "react";
import { AppId } from "../../core/AppId";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { StaffView, type StaffViewHandle } from "../canvas/StaffView";
import { DrillBottomNavigation } from "../drill/DrillBottomNavigation";
import { DrillKeyboardShortcutsHelper } from "../drill/DrillKeyboardShortcutsHelper";
import { useAnswerArea } from "../drill/useAnswerArea";
import "./StaffInput.css";

/** The parts of the screen that a `RhythmInputHelper` needs. Both are absent until it is shown. */
export interface StaffInputHandle {
  getStaffViewController(): StaffViewHandle | null;
  getInputCursorViewRef(): HTMLElement | null;
}

interface StaffInputProps {
  /** In CSS pixels. */
  staffWidth: number;
  staffHeight: number;
  /** Of what is written on. Screen readers say it when the screen opens. */
  meter: string;
  theme: ThemeMode;
  inputWheel: ReactNode;
  /** The configuration of the wheel, so that only keys which work are listed. */
  drillConfig?: DrillConfig;
  onUserStaffClick: (event: MouseEvent) => void;
  onCorrectClick: () => void;
  onFinishClick: () => void;
  ref?: Ref<StaffInputHandle>;
}

/** The screen on which the editors have rhythms written: a staff, the wheel and the buttons below. */
export const StaffInput = memo(function StaffInput(props: StaffInputProps) {
  const { staffWidth, staffHeight, theme, inputWheel, onUserStaffClick, onCorrectClick, onFinishClick, ref } = props;
  const staffView = useRef<StaffViewHandle>(null);
  const inputCursor = useRef<HTMLDivElement>(null);
  const area = useAnswerArea(true, props.meter);
  useImperativeHandle(
    ref,
    () => ({
      getStaffViewController: () => staffView.current,
      getInputCursorViewRef: () => inputCursor.current,
    }),
    [],
  );
  return (
    <div className="StaffInput">
      <div className="StaffInput__Staff" style={{ width: staffWidth, height: staffHeight }} onClick={onUserStaffClick}>
        <StaffView ref={staffView} width={staffWidth} height={staffHeight} theme={theme} />
        <div ref={inputCursor} className="StaffInput__Cursor" />
      </div>
      <div className="StaffInput__Input" {...area}>
        <div className="StaffInput__Wheel">{inputWheel}</div>
      </div>
      <DrillBottomNavigation
        app={AppId.KIV}
        eraseButton="enabled"
        eraseButtonHandler={onCorrectClick}
        finishButton="enabled"
        finishButtonHandler={onFinishClick}
        theme={theme}
      />
      <DrillKeyboardShortcutsHelper
        app={AppId.KIV}
        rhythmInput
        noNextButton
        isNotADrill
        drillConfig={props.drillConfig}
        theme={theme}
      />
    </div>
  );
});
