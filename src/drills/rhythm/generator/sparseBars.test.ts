import { expect, test } from "vitest";
import { createChance } from "../../../core/utils/chance";
import { Bar } from "../../../music/rhythm/Bar";
import { Cursor } from "../../../music/rhythm/Cursor";
import { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { parseItems, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { DrillRhythmElement } from "../DrillRhythmElement";
import { RhythmRules } from "../RhythmRules";
import { canPlace, type PlacementRules } from "./canPlace";
import { append } from "./fillBar";
import { isHeard, listSparseBars } from "./sparseBars";

/** Tries everything. */
function listAllBars(bar: Bar, cursor: Cursor, elements: DrillRhythmElement[], rules: PlacementRules): Bar[] {
  if (cursor.barRemainingFraction.isEqualTo(0, 1)) return [bar];
  return elements.flatMap(({ rhythmElement }) => {
    if (!canPlace(rhythmElement, { bar, cursor, previousBar: undefined }, rules)) return [];
    const longer = bar.clone();
    return listAllBars(longer, append(longer, cursor, rhythmElement), elements, rules);
  });
}

test("of whatever elements, the first bar with a note has the fewest notes that there are", () => {
  const rhythms = ["2", "4", "4.", "8", "8.", "16", "4r", "8r", "16r", "8 8", "8r 8", "3:2/8", "4 ~", "~ 4", "8 4 8"];
  const chance = createChance(1);
  const outcomes = new Set<number | undefined>();
  for (let count = 0; count < 400; count++) {
    const meter = parseTimeSignature(["2/4", "3/8", "5/8 (3+2)"][chance(3)]!);
    const elements = Array.from({ length: 1 + chance(3) }, () => {
      const rhythm = new RhythmElement(...parseItems(rhythms[chance(rhythms.length)]!));
      return new DrillRhythmElement(rhythm, 1, false, 0);
    });
    const rules = {
      rules: [RhythmRules.Simple, RhythmRules.Advanced][chance(2)]!,
      allowRestsAtTheEndOfBeats: chance(2) === 0,
    };
    const all = listAllBars(new Bar(meter), new Cursor(meter), elements, rules).filter(isHeard);
    const fewest = all.length > 0 ? Math.min(...all.map((bar) => bar.getNumberOfNoteValues())) : undefined;
    const [sparsest] = [...listSparseBars(meter, elements, rules)].filter(({ bar }) => isHeard(bar));
    expect(sparsest?.bar.getNumberOfNoteValues(), `${elements.join(" ")} in ${meter.toString()}`).toBe(fewest);
    outcomes.add(fewest);
  }
  expect(outcomes.size).toBeGreaterThan(4);
});
