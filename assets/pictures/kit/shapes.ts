export const round = (n: number) => +n.toFixed(1);

export const fill = (d: string, colour: string) => `<path d="${d}" fill="${colour}"/>`;

export const stroke = (d: string, colour: string, width: number, cap: "butt" | "round" = "butt") =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="${cap}" stroke-linejoin="round"/>`;

export const bar = (x: number, y: number, width: number, height: number, colour: string, radius = 0) =>
  `<rect x="${round(x)}" y="${round(y)}" width="${round(width)}" height="${round(height)}" fill="${colour}"${radius ? ` rx="${radius}"` : ""}/>`;

export const disc = (x: number, y: number, radius: number, colour: string) =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${round(radius)}" fill="${colour}"/>`;

interface Placing {
  turn?: number;
  scale?: number;
}

/** Motifs are drawn around their own origin; this puts one where it belongs. */
export const place = (x: number, y: number, drawing: string, { turn = 0, scale = 1 }: Placing = {}) =>
  `<g transform="translate(${round(x)} ${round(y)})${turn ? ` rotate(${round(turn)})` : ""}${scale === 1 ? "" : ` scale(${scale})`}">${drawing}</g>`;

export const sheet = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${content}</svg>`;

/** So many drawings of one kind, counted from 0: keys, strings, frets. */
export const series = (count: number, draw: (n: number) => string) =>
  Array.from({ length: count }, (_, n) => draw(n)).join("");
