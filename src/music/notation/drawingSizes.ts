/** In staff spaces. Every note head lies in the middle of its drawing. */
export const noteHeadSize = { width: 2, height: 1.5 } as const;

/** The size and the view box of a symbol's drawing. */
export const symbolBitmapParams = {
  dot: { width: 200, height: 150, viewBoxWH: "283.5 212.6" },
  staves: { width: 600, height: 400, viewBoxWH: "600 400" },
  percussion_clef: { width: 200, height: 300, viewBoxWH: "283.5 425.2" },
} as const;

/** The signs of rhythm staves that stand for no length. "staves" is the hook at the end of a bracket. */
export type SymbolName = keyof typeof symbolBitmapParams;
