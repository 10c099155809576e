import { solid } from "./light";
import type { Ink } from "./palette";
import { bar, fill, stroke } from "./shapes";

/** Half the width of its skin. */
export const SKIN = 82;
const ROPES = [-3, -1, 1, 3];

/** A goblet drum with its ropes; the origin is the middle of the skin, which has just been struck. */
export function handDrum(ink: Ink): string {
  const body = solid(ink, (ink) =>
    fill(
      `M${-SKIN} 0 C${-SKIN} 66 -42 96 -36 142 C-33 168 -46 196 -56 232 H56 C46 196 33 168 36 142 C42 96 ${SKIN} 66 ${SKIN} 0 Z`,
      ink.face,
    ),
  );
  const ropes = ROPES.map((n) => stroke(`M${n * 19 - 16} 22 L${n * 13} 94 L${n * 19 + 16} 22`, ink.gap, 3.5));
  const rings = bar(-SKIN - 3, 14, 2 * SKIN + 6, 10, ink.gap, 4) + bar(-50, 92, 100, 8, ink.gap, 4);
  const skin = (height: number) => `M${-SKIN} 0 Q0 ${-2 * height} ${SKIN} 0`;
  return body + ropes.join("") + rings + stroke(skin(26), ink.side, 3) + fill(skin(17) + `V10 H${-SKIN} Z`, ink.spark);
}
