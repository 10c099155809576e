import { useMemo } from "react";
import { AppConfig } from "../../../../core/AppConfig";
import { AppId } from "../../../../core/AppId";
import type { DrillRhythmElement } from "../../../../drills/rhythm/DrillRhythmElement";
import { SliderOption } from "../../../../frame/options/SliderOption";
import { SwitchOption } from "../../../../frame/options/SwitchOption";
import { useForceUpdate } from "../../../../frame/useForceUpdate";
import { useTexts } from "../../../../frame/useTexts";
import type { TimeSignature } from "../../../../music/rhythm/TimeSignature";
import type { StaffRenderer } from "../../../../music/staff/StaffRenderer";
import { describeRhythm } from "../../../../training/describe/describeRhythm";
import { buildRhythmElementStaff } from "../../../../training/editor/kiv/RhythmElementEdit";
import { CardStaff, DeleteCardButton } from "./rhythmCards";

export const elementStaffSize = { width: 288, height: 70 };

interface RhythmElementBlockProps {
  timeSignature: TimeSignature;
  /** Its weight and its mandatory flag are set in place. */
  element: DrillRhythmElement;
  /** From 1. */
  number: number;
  renderer: StaffRenderer | undefined;
  wasJustEdited: boolean;
  onStaffClick: () => void;
  onDelete: () => void;
}

export function RhythmElementBlock(props: RhythmElementBlockProps) {
  const { timeSignature, element, number, renderer, wasJustEdited } = props;
  const { getString, formatString } = useTexts(AppId.KIV);
  const { rhythmElement } = element;
  const staff = useMemo(() => buildRhythmElementStaff(timeSignature, rhythmElement), [timeSignature, rhythmElement]);
  const redraw = useForceUpdate();
  const change = (values: Partial<Pick<DrillRhythmElement, "weight" | "mandatory">>) => {
    Object.assign(element, values);
    redraw();
  };
  const name = formatString("custom_drill_rhythm_element_number", "custom_drills", { number });
  return (
    <div
      className="RhythmCard RhythmElementBlock"
      role="group"
      aria-label={`${name}: ${describeRhythm(rhythmElement.elements)}`}
    >
      <CardStaff
        {...{ staff, renderer, wasJustEdited }}
        size={elementStaffSize}
        label={getString("custom_drill_edit_rhythm_element", "custom_drills")}
        onClick={props.onStaffClick}
      />
      <SliderOption
        title={getString("custom_drill_rhythm_element_weight", "custom_drills")}
        value={element.weight}
        {...AppConfig[AppId.KIV].customDrills.weight}
        displayLabel
        onChange={(weight) => change({ weight })}
      />
      <div className="RhythmCard__BottomLine">
        <SwitchOption
          title={getString("custom_drill_rhythm_element_mandatory", "custom_drills")}
          value={element.isDemanded()}
          // The mark is kept, and counts again once the element has a frequency.
          disabled={element.weight === 0}
          borderRadius={6}
          onChange={(mandatory) => change({ mandatory })}
        />
        <DeleteCardButton label={getString("dialog_delete", "dialogs")} onDelete={props.onDelete} />
      </div>
    </div>
  );
}
