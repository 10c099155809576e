import Collapse from "@mui/material/Collapse";
import type { ReactNode } from "react";
import type { TextKey } from "../../../../core/texts/TextKey";
import type { SelectEntries } from "../../../../frame/options/selectEntries";
import { SelectOption } from "../../../../frame/options/SelectOption";
import { SliderOption } from "../../../../frame/options/SliderOption";
import { SwitchOption } from "../../../../frame/options/SwitchOption";

// The rows of an options step, in their condensed form. A row whose value is null does not apply, and shows nothing.

/** The texts that a row shows. */
export interface RowTexts {
  readonly title: TextKey<"custom_drills">;
  readonly description: TextKey<"custom_drills">;
}

interface RowProps<Value> {
  title: string;
  description: string;
  value: Value | null;
  onChange: (value: Value) => void;
}

export function SelectRow<Value extends number>({ value, ...row }: RowProps<Value> & { values: SelectEntries<Value> }) {
  return value !== null && <SelectOption {...row} value={value} smallerDescription smallerPadding />;
}

interface SwitchRowProps<Value> extends RowProps<Value> {
  disabled?: boolean;
}

export function SwitchRow({ value, ...row }: SwitchRowProps<boolean>) {
  return value !== null && <SwitchOption {...row} value={value} smallerDescription smallerPadding />;
}

/** A switch for what a drill stores as 0 or 1. */
export function FlagRow({ value, onChange, ...row }: SwitchRowProps<number>) {
  return <SwitchRow {...row} value={value === null ? null : value > 0} onChange={(isOn) => onChange(Number(isOn))} />;
}

interface SliderRowProps extends RowProps<number> {
  min: number;
  max: number;
  step?: number;
  /** Shown in place of the values, where these are places in a list. */
  valueLabels?: readonly string[];
}

export function SliderRow({ value, valueLabels, ...row }: SliderRowProps) {
  return value !== null && <SliderOption {...row} value={value} overrideValueLabels={valueLabels} displayLabel />;
}

/** Rows that come and go with another option. */
export const CollapsingRows = ({ shown, children }: { shown: boolean; children: ReactNode }) => (
  <Collapse in={shown} unmountOnExit>
    {children}
  </Collapse>
);
