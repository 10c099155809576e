import { solid } from "./light";
import { FIVE, LINE, SPACE } from "./lines";
import type { Ink } from "./palette";
import { bar, fill, stroke } from "./shapes";

const PAGE = 190;
const FOOT = 100;

/** A score lying open on its stand, so that the staff runs on across its pages. The origin is the middle line at the fold. */
export function openScore(ink: Ink): string {
  const pages = solid(ink, (ink) =>
    fill(`M${-PAGE} -102 C-120 -114 -40 -114 0 -98 C40 -114 120 -114 ${PAGE} -102 V${FOOT} H${-PAGE} Z`, ink.face),
  );
  const lines = FIVE.map((n) => stroke(`M${-PAGE} ${n * SPACE}H${PAGE}`, ink.gap, LINE)).join("");
  const stand = solid(
    ink,
    (ink) => bar(-9, FOOT, 18, 400, ink.face) + bar(-PAGE - 26, FOOT - 4, 2 * PAGE + 52, 15, ink.face, 5),
  );
  const creases = stroke(`M0 -98 V${FOOT}`, ink.side, 5) + bar(-PAGE, FOOT - 9, 2 * PAGE, 6, ink.side);
  return pages + lines + creases + stand;
}
