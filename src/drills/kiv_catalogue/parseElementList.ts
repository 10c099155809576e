import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { parseItems } from "../../music/rhythm/rhythmNotation";
import { DrillRhythmElement } from "../rhythm/DrillRhythmElement";

/**
 * Reads what a drill's rhythms are made of: "!8 8 ×3; 4 ×2; ~ ×1". Each element is followed by its weight. Every
 * generated question holds at least one of those marked with "!".
 */
export function parseElementList(text: string, startingQuestion = 0): DrillRhythmElement[] {
  return text.split(";").map((entry) => {
    const [, mark, items, weight] = /^(!?)(.+) ×(\d+)$/.exec(entry.trim()) ?? [];
    if (!items) throw new Error(`Invalid rhythm element "${entry}" in "${text}"`);
    const element = new RhythmElement(...parseItems(items));
    return new DrillRhythmElement(element, Number(weight), mark === "!", startingQuestion);
  });
}
