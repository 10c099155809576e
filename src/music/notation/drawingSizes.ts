/** In staff spaces. Every note head lies in the middle of its drawing. */
export const noteHeadSize = { width: 2, height: 1.5 } as const;

/** The signs of rhythm staves that stand for no length. "staves" is the hook at the end of a bracket. */
export type SymbolName = "dot" | "staves" | "percussion_clef";
