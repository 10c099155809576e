import Collapse from "@mui/material/Collapse";
import type { ReactNode } from "react";
import type { AppId } from "../../../../core/AppId";
import type { SelectEntries } from "../../../../frame/options/selectEntries";
import { SelectOption } from "../../../../frame/options/SelectOption";
import { SliderOption } from "../../../../frame/options/SliderOption";
import { SwitchOption } from "../../../../frame/options/SwitchOption";
import { useTexts } from "../../../../frame/useTexts";

// The rows of an options step, in their condensed form. A row whose value is null does not apply, and shows nothing.

interface RowProps<Value> {
  app: AppId;
  /** What the keys of its texts in "custom_drills" begin with; they end in "_title" and "_desc". */
  textKey: string;
  /** In place of the text that ends in "_desc". */
  description?: string;
  value: Value | null;
  onChange: (value: Value) => void;
}

function useRowTexts({ app, textKey, description }: Pick<RowProps<never>, "app" | "textKey" | "description">) {
  const { getString } = useTexts(app);
  return {
    title: getString(`${textKey}_title`, "custom_drills"),
    description: description ?? getString(`${textKey}_desc`, "custom_drills"),
  };
}

export function SelectRow<Value extends number>(props: RowProps<Value> & { values: SelectEntries<Value> }) {
  const { value, values, onChange } = props;
  const texts = useRowTexts(props);
  return (
    value !== null && <SelectOption {...texts} {...{ value, values, onChange }} smallerDescription smallerPadding />
  );
}

export function SwitchRow(props: RowProps<boolean>) {
  const { value, onChange } = props;
  const texts = useRowTexts(props);
  return value !== null && <SwitchOption {...texts} {...{ value, onChange }} smallerDescription smallerPadding />;
}

/** A switch for what a drill stores as 0 or 1. */
export function FlagRow({ value, onChange, ...row }: RowProps<number>) {
  return <SwitchRow {...row} value={value === null ? null : value > 0} onChange={(isOn) => onChange(Number(isOn))} />;
}

interface SliderRowProps extends RowProps<number> {
  min: number;
  max: number;
  step?: number;
  /** Shown in place of the values, where these are places in a list. */
  valueLabels?: readonly string[];
}

export function SliderRow(props: SliderRowProps) {
  const { value, min, max, step, valueLabels, onChange } = props;
  const texts = useRowTexts(props);
  return (
    value !== null && (
      <SliderOption
        {...texts}
        {...{ value, min, max, step, onChange }}
        overrideValueLabels={valueLabels}
        displayLabel
      />
    )
  );
}

/** Rows that come and go with another option. */
export const CollapsingRows = ({ shown, children }: { shown: boolean; children: ReactNode }) => (
  <Collapse in={shown} unmountOnExit>
    {children}
  </Collapse>
);
