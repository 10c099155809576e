import { useEffect, useRef } from "react";
import { AppId } from "../../core/AppId";
import { getAppThemedColor } from "../../core/theme/appColors";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { DrillConfig } from "../../drills/rhythm/DrillConfig";
import type { RhythmInputHelper } from "../../music/input/RhythmInputHelper";
import type { RhythmDisplayStyle } from "../../music/notation/RhythmDisplayStyle";
import type { PositionedStaff } from "../../music/staff/PositionedStaff";
import { describeMeters } from "../../training/describe/describeRhythm";
import { useStaffRenderer } from "../canvas/useStaffRenderer";
import { useScreenKey } from "../keyboard/ScreenKey";
import { useFocusReturn } from "../navigation/useFocusReturn";
import { RhythmInputWheel } from "./RhythmInputWheel";
import { SpokenRhythm } from "./SpokenRhythm";
import { StaffInput, type StaffInputHandle } from "./StaffInput";

interface RhythmEditorProps {
  /** Is written on in place. */
  staff: PositionedStaff;
  input: RhythmInputHelper;
  /** In CSS pixels. */
  staffSize: { readonly width: number; readonly height: number };
  /** Says what the wheel offers. Without one it offers everything. */
  drillConfig?: DrillConfig;
  displayStyle: RhythmDisplayStyle;
  theme: ThemeMode;
  /** Of the wheel, in place of the colour of the app. */
  tint?: string;
  onFinish: () => void;
}

/** All that it takes to write on one staff: it is drawn, and wheel, buttons and keys act on it. */
export function RhythmEditor(props: RhythmEditorProps) {
  const { staff, input, staffSize, drillConfig, displayStyle, theme, onFinish } = props;
  const views = useRef<StaffInputHandle>(null);
  const renderer = useStaffRenderer(displayStyle, theme, staff.isTwoStaffSystem(), staffSize.width, staffSize.height);
  useEffect(() => {
    const staffView = views.current?.getStaffViewController();
    const cursorView = views.current?.getInputCursorViewRef();
    if (!renderer || !staffView || !cursorView) return;
    input.setVariables(staff, renderer, staffView, cursorView);
    input.renderStaff();
    input.updateInputCursorView();
  }, [input, staff, renderer]);

  useFocusReturn();

  const erase = () => input.onCorrectClick();
  useScreenKey({ key: " " }, taking(onFinish));
  useScreenKey({ key: "Backspace" }, taking(erase), true);
  useScreenKey(
    { key: "Home" },
    taking(() => input.moveCursorAtBeginningOfStaff()),
  );
  useScreenKey(
    { key: "End" },
    taking(() => input.moveCursorAtEndOfStaff()),
  );

  return (
    <>
      <SpokenRhythm {...{ staff, input }} />
      <StaffInput
        ref={views}
        staffWidth={staffSize.width}
        staffHeight={staffSize.height}
        meter={describeMeters(staff)}
        theme={theme}
        drillConfig={drillConfig}
        inputWheel={
          <RhythmInputWheel
            drillConfig={drillConfig}
            listener={input}
            style={displayStyle}
            tint={props.tint ?? getAppThemedColor(AppId.KIV, theme, "ActionBarDefault")}
            theme={theme}
            doNotAnimate
          />
        }
        onUserStaffClick={(event) => input.onUserStaffTouch(event)}
        onCorrectClick={erase}
        onFinishClick={onFinish}
      />
    </>
  );
}

/** A handler that always takes its key. */
const taking = (action: () => void) => () => {
  action();
  return true;
};
