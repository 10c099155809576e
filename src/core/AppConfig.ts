import { AppId } from "./AppId";

const table = {
  [AppId.ZAV]: {
    /** Names the app in routes. */
    urlId: "zavelin",

    // Questions and scores
    classicModeScoringEnabled: true,
    /** Added to the number of an easy drill where it is kept beside those of classic drills. */
    easyModeDrillNumberDelta: 6000,
    requiredStars: 3,
    defaultNumberOfQuestions: 32,
    defaultNumberOfQuestionsEasy: 32,
    pointsPerAnswer: 150,
    arcadeMaxNumberOfWrongAnswer: 3,
    maximumChordsOnBigWheel: 12,
    maximumChordsOnSmallWheel: 6,

    // Playing, in ms from note to note
    speed: { min: 125, max: 1500 },
    arpeggiationSpeed: 435,
    melodicDictationSpeed: 800,

    /** What the options of a custom drill may be. Bonus points are given for each ms below the time limit. */
    customDrills: {
      questions: { min: 4, max: 100, step: 1 },
      pointsPerAnswer: { min: 10, max: 300, step: 10 },
      timeLimit: { min: 1000, max: 60_000, step: 500 },
      bonusPoints: { min: 1, max: 5, step: 1 },
      notesOfMelody: { min: 3, max: 13, usual: 5 },
      chordsInKey: { min: 1, max: 48 },
      /** How often an interval, chord or scale may count in the draw of questions. */
      weight: { min: 1, max: 8 },
    },
  },
  [AppId.YOSK]: {
    urlId: "yoskel",

    // Questions and scores
    classicModeScoringEnabled: false,
    requiredStars: 3,
    defaultNumberOfQuestions: 48,
    pointsPerAnswer: 100,
    arcadeMaxNumberOfWrongAnswer: 3,

    /** What the options of a custom drill may be. Bonus points are given for each ms below the time limit. */
    customDrills: {
      questions: { min: 8, max: 300, step: 1 },
      pointsPerAnswer: { min: 10, max: 200, step: 10 },
      timeLimit: { min: 400, max: 8000, step: 100 },
      bonusPoints: { min: 1, max: 5, step: 1 },
    },
  },
  [AppId.KIV]: {
    urlId: "kivrel",

    // Questions and scores
    classicModeScoringEnabled: false,
    requiredStars: 3,
    defaultNumberOfQuestions: 0,
    pointsPerAnswer: 0,
    arcadeMaxNumberOfWrongAnswer: 3,
    /** Makes every rhythm of a drill come from its first question on. */
    useMaximumQuestionNumber: false,

    // Staves, and tempos in beats per minute
    maximumNumberOfBarsPerStaff: 5,
    tempo: { min: 30, max: 200 },

    /** What the options of a custom drill may be. Bonus points are given for each second below the time limit. */
    customDrills: {
      questions: { min: 4, max: 100, step: 1 },
      pointsPerAnswer: { min: 50, max: 2000, step: 50 },
      /** Of a dictation, in seconds. */
      timeLimit: { min: 1, max: 180, step: 1 },
      /** How far, in ms, a tap may be from its note. */
      precision: { min: 50, max: 500, step: 5 },
      bonusPoints: { min: 5, max: 200, step: 5 },
      tempo: { min: 30, max: 200 },
      barsPerQuestion: { min: 1, max: 3 },
      notesPerQuestion: { min: 2, max: 16 },
      barsPerTimeSignature: { min: 1, max: 16 },
      /** How often a rhythm may count in the draw of questions. */
      weight: { min: 0, max: 16 },
      maximumRhythmElements: 64,
    },
  },
};

type Table = typeof table;

/** The constants of each app that several files share. An app has only those that it uses. */
export const AppConfig: { readonly [App in AppId]: Readonly<Table[App]> } = table;
