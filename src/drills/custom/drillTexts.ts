import type { CustomDrill } from "./CustomDrill";

// The texts of a drill: what the user has written, and whether that or an automatic text is shown. They change how the
// drill looks and not how it is played.

const textModeKeys = ["name", "description"];

export const isTextKey = (propertyKey: string) => textModeKeys.includes(propertyKey);

/** In a form that can be compared. */
export const readTexts = (drill: CustomDrill): readonly (string | number)[] => [
  drill.getCustomName(),
  drill.getCustomDescription(),
  ...textModeKeys.map((key) => drill.getProperty(key, -1)),
];

export const hasSameTexts = (one: CustomDrill, other: CustomDrill) =>
  JSON.stringify(readTexts(one)) === JSON.stringify(readTexts(other));

export function copyTexts(from: CustomDrill, to: CustomDrill): void {
  to.setCustomName(from.getCustomName());
  to.setCustomDescription(from.getCustomDescription());
  for (const key of textModeKeys) to.setProperty(key, from.getPropertyArray(key) ?? []);
}
