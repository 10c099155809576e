import { silhouette, type Ink, type Palette } from "./palette";
import { bar, fill, place, round, sheet } from "./shapes";

export type Drawing = (ink: Ink) => string;

export const WIDTH = 1200;
export const HEIGHT = 800;
export const MIDDLE = HEIGHT / 2;
/** Where the motif stands: titles lie to its left, the buttons of a header to its right. */
export const FOCUS = 720;
export const PAGE = 1600;

/** The lamp hangs above the right edge, so light falls to the lower left. */
const EDGE = [-3.5, 5] as const;
const SHADOW = [-12, 16] as const;

/** An object with thickness: its own outline twice more, as the edge in the dark and as the shadow on the field. */
export function solid(ink: Ink, draw: Drawing): string {
  return place(...SHADOW, draw(silhouette(ink.shadow))) + place(...EDGE, draw(silhouette(ink.side))) + draw(ink);
}

/**
 * The light comes from above right and grows wider as it falls; its middle and span are those at half height. It may
 * begin at a part of its span.
 */
function beam(middle: number, span: number, height: number, from = 0): string {
  const point = (share: number, y: number) =>
    `${round(middle + (share - 0.5) * span + (height / 2 - y) * (0.5 - 0.16 * share))} ${y}`;
  return `M${point(from, 0)}L${point(1, 0)}L${point(1, height)}L${point(from, height)}Z`;
}

const clip = (id: string, shape: string, content: string) =>
  `<clipPath id="${id}"><path d="${shape}"/></clipPath><g clip-path="url(#${id})">${content}</g>`;

/** Draws the scene twice: quiet everywhere, and in full colour where the light falls. */
function lit({ light, shade }: Palette, draw: Drawing, span = 500): string {
  const field = (colour: string) => bar(0, 0, WIDTH, HEIGHT, colour);
  const fading =
    `<linearGradient id="fading" x2="0" y2="1"><stop offset=".2" stop-color="${light.trace}" stop-opacity=".5"/>` +
    `<stop offset=".5" stop-color="${light.ground}" stop-opacity="0"/><stop offset="1" stop-color="${shade.ground}" stop-opacity=".55"/></linearGradient>`;
  return (
    field(shade.ground) +
    fill(beam(FOCUS, span + 40, HEIGHT), shade.trace) +
    draw(shade) +
    fading +
    clip("beam", beam(FOCUS, span, HEIGHT), field(light.ground) + field("url(#fading)") + draw(light))
  );
}

export const picture = (palette: Palette, draw: Drawing) => sheet(WIDTH, HEIGHT, lit(palette, draw));

/** What stands in the light, close enough to be known at a width of 180 px. */
export const thumbnail = (palette: Palette, draw: Drawing) =>
  sheet(WIDTH / 2, HEIGHT / 2, place(WIDTH / 4 - FOCUS, -HEIGHT / 4, lit(palette, draw)));

export const VIGNETTE = { width: 560, height: 390 };

/** What stands in the light, seen through a round window. Outside it the lines run out on the page, in `colour`. */
export function vignette({ light }: Palette, draw: Drawing, colour: string, scale: number): string {
  const { width, height } = VIGNETTE;
  const centred = (drawing: string) => place(0, 0, place(-FOCUS, -MIDDLE, drawing), { scale });
  const runningOut =
    `<linearGradient id="out"><stop/><stop offset=".2" stop-color="#fff"/><stop offset=".8" stop-color="#fff"/><stop offset="1"/></linearGradient>` +
    `<mask id="band">${bar(-width / 2, -130, width, 260, "url(#out)")}</mask>` +
    `<g mask="url(#band)">${centred(draw(silhouette(colour)))}</g>`;
  const scene =
    bar(0, 0, WIDTH, HEIGHT, light.shadow) + fill(beam(FOCUS, 300 / scale, HEIGHT), light.ground) + draw(light);
  const inside = clip("window", "M-190 0A190 190 0 0 0 190 0A190 190 0 0 0 -190 0Z", centred(scene));
  return sheet(width, height, place(width / 2, height / 2, runningOut + inside));
}

/** One object in a wide light, for a card that shows all of its picture. The drawing's origin is the middle. */
export const card = (palette: Palette, draw: Drawing) =>
  sheet(
    720,
    480,
    place(
      360 - FOCUS,
      240 - MIDDLE,
      lit(palette, (ink) => place(FOCUS, MIDDLE, draw(ink)), 720),
    ),
  );

/** A whole page to write on: its light is turned down, and divided when it has several colours. */
export function page(lights: readonly Ink[], shade: Ink, draw: Drawing): string {
  const field = (colour: string) => bar(0, 0, PAGE, PAGE, colour);
  const parts = lights.map((ink, n) => {
    // Each reaches under the next, or the night would shine through between them.
    const part = beam(PAGE / 2, 720, PAGE, n / lights.length);
    return clip(`beam${n}`, part, field(ink.ground) + draw(ink));
  });
  return sheet(PAGE, PAGE, field(shade.ground) + draw(shade) + parts.join(""));
}
