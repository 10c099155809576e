/** Something to practise. It is played blindly, right or wrong, so that a busy machine cannot make it miss a beat. */
export interface Exercise {
  app: "Zavelin" | "Kivrel" | "Yoskel";
  /** The way from the app's home. */
  cards: readonly string[];
  /** Sets going what is no drill. */
  playButton?: string;
  /** Pressed in turn, over and over. */
  keys?: readonly string[];
  /** Clicked in turn, between the keys. */
  clicks?: string;
  /** Yoskel's setting for what is answered on. */
  noteLayout?: string;
  /** Blind play gets to no results. */
  isEndless?: boolean;
}

const classic = (level: number, chapter: number, drill: number) => [
  "Classic Mode",
  `Level ${level}`,
  `Chapter ${chapter}`,
  `Drill ${drill}`,
];
const arcade = (drill: number) => ["Arcade Mode", `Arcade ${drill}`];

const wheel = ".WheelButton__Button";
const tapPad = ".TapInputButton__Button";

export const exercises = {
  intervals: { app: "Zavelin", cards: classic(1, 1, 3), keys: ["Enter", "5", "Enter", "r", "4"] },
  chords: { app: "Zavelin", cards: arcade(7), keys: ["Enter", "r"], clicks: wheel },
  "melodic dictation": { app: "Zavelin", cards: classic(3, 5, 1), keys: ["c", "Enter", "d", "s", "g", "Enter"] },
  imitation: { app: "Kivrel", cards: classic(1, 1, 1), keys: ["Space"], clicks: tapPad, isEndless: true },
  "rhythm reading": { app: "Kivrel", cards: arcade(3), keys: ["Space", "Enter"] },
  "rhythm dictation": { app: "Kivrel", cards: classic(1, 1, 3), keys: ["4", "4", "4", "4", "Space"] },
  polyrhythms: { app: "Kivrel", cards: ["Polyrhythms"], playButton: "Play", isEndless: true },
  "free practice": { app: "Kivrel", cards: ["Free Practice"], playButton: "Play", isEndless: true },
  "notes on the wheel": {
    app: "Yoskel",
    cards: classic(1, 1, 1),
    keys: ["g"],
    clicks: wheel,
    noteLayout: "Note circle",
  },
  "notes on the piano": {
    app: "Yoskel",
    cards: arcade(1),
    keys: ["b"],
    clicks: ".Keyboard__WhiteKey",
    noteLayout: "Virtual piano keyboard",
  },
} satisfies Record<string, Exercise>;
