import { numberOfCloudSlots } from "../../protocol/backendRecords";
import { AppId } from "./AppId";
import { appDomains } from "./build";
import { CustomProgramColor } from "./CustomProgramColor";
import { CustomProgramImage } from "./CustomProgramImage";

const table = {
  [AppId.ZAV]: {
    urlId: "zavelin",
    appDomain: appDomains[AppId.ZAV],

    // Questions and scores
    classicModeScoringEnabled: true,
    /** Added to the number of an easy drill where it is kept beside those of classic drills. */
    easyModeDrillNumberDelta: 6000,
    requiredStars: 3,
    defaultNumberOfQuestions: 32,
    defaultNumberOfQuestionsEasy: 32,
    pointsPerAnswer: 150,
    arcadeMaxNumberOfWrongAnswer: 3,
    numberOfCloudSlots: numberOfCloudSlots.zav,

    // Playing and answering, in ms
    /** How long a named note waits for its accidental. */
    alterationWaitTimeout: 1600,
    /** The rest after a right answer. */
    autoGoToNextQuestionSpeed: 380,
    maximumChordsOnBigWheel: 12,
    maximumChordsOnSmallWheel: 6,
    arpeggiationSpeed: 435,
    melodicDictationSpeed: 800,
    notesFadeOutTime: 150,
    notesFadeOutTimeStrings: 250,
    /** The shortest and the longest time between two notes. */
    minimumSpeed: 125,
    maximumSpeed: 1500,

    // What marks superscripts and accidentals in texts for display
    openingSuperscriptTag: "{",
    closingSuperscriptTag: "}",
    openingAlterationTag: "[",
    closingAlterationTag: "]",

    // The range of each option of a custom drill. Bonus points are given for each ms below the time limit
    customDrillsMinNumberOfQuestions: 4,
    customDrillsMaxNumberOfQuestions: 100,
    /** Endless. */
    customDrillsDefaultNumberOfQuestions: 0,
    customDrillsMinPointsPerAnswer: 10,
    customDrillsMaxPointsPerAnswer: 300,
    customDrillsDefaultPointsPerAnswer: 150,
    customDrillsPointsPerAnswerStep: 10,
    customDrillsMinTimeLimit: 1000,
    customDrillsMaxTimeLimit: 60_000,
    customDrillsTimeLimitStep: 500,
    customDrillsMinBonusPoints: 1,
    customDrillsMaxBonusPoints: 5,
    customDrillsBonusPointsStep: 1,
    melodicDictationMinNumberOfNotes: 3,
    melodicDictationMaxNumberOfNotes: 13,
    melodicDictationDefaultNumberOfNotes: 5,
    chordDegreeMinNumberOfChords: 1,
    chordDegreeMaxNumberOfChords: 48,
    /** How often at most an interval, chord or scale may count in the draw of questions. */
    customDrillsMaxWeight: 8,
    /** Only clicks that follow each other this fast raise the weight. */
    weightResetDelayMs: 500,

    // New training programs
    defaultCustomProgramColor: CustomProgramColor.Red,
    defaultCustomProgramImage: CustomProgramImage.Level1,
  },
  [AppId.YOSK]: {
    urlId: "yoskel",
    appDomain: appDomains[AppId.YOSK],

    // Questions and scores
    classicModeScoringEnabled: false,
    requiredStars: 3,
    defaultNumberOfQuestions: 48,
    lowerNumberOfQuestions: 32,
    higherNumberOfQuestions: 64,
    pointsPerAnswer: 100,
    arcadeMaxNumberOfWrongAnswer: 3,
    /** Time limits are in ms. */
    defaultTimeLimit: 2000,
    lowerTimeLimit: 1800,
    higherTimeLimit: 2400,
    /** A longer response is recorded as this one, so that a break spoils no average. */
    maximumAnswerTime: 10_000,
    numberOfCloudSlots: numberOfCloudSlots.yosk,

    // What marks superscripts and accidentals in texts for display
    openingAlterationTag: "[",
    closingAlterationTag: "]",

    // The range of each option of a custom drill. Bonus points are given for each ms below the time limit
    customDrillsMinNumberOfQuestions: 8,
    customDrillsMaxNumberOfQuestions: 300,
    /** Endless. */
    customDrillsDefaultNumberOfQuestions: 0,
    customDrillsMinPointsPerAnswer: 10,
    customDrillsMaxPointsPerAnswer: 200,
    customDrillsDefaultPointsPerAnswer: 100,
    customDrillsPointsPerAnswerStep: 10,
    customDrillsMinTimeLimit: 400,
    customDrillsMaxTimeLimit: 8000,
    customDrillsTimeLimitStep: 100,
    customDrillsMinBonusPoints: 1,
    customDrillsMaxBonusPoints: 5,
    customDrillsBonusPointsStep: 1,
    /** A drill of one clef with so many notes can be made to ask one of them more often. */
    noteFocusMinNumberOfNotes: 3,
    noteFocusMaxNumberOfNotes: 10,
    customDrillsDefaultMinimumNumberOfNotesBeforeAClefChange: 4,
    customDrillsMinMinimumNumberOfNotesBeforeAClefChange: 1,
    customDrillsMaxMinimumNumberOfNotesBeforeAClefChange: 32,
    customDrillsDefaultMaximumNumberOfNotesBeforeAClefChange: 6,
    customDrillsMinMaximumNumberOfNotesBeforeAClefChange: 1,
    customDrillsMaxMaximumNumberOfNotesBeforeAClefChange: 32,
    customDrillsDefaultMinimumNumberOfNotesBeforeAKeySignatureChange: 4,
    customDrillsMinMinimumNumberOfNotesBeforeAKeySignatureChange: 2,
    customDrillsMaxMinimumNumberOfNotesBeforeAKeySignatureChange: 32,
    customDrillsDefaultMaximumNumberOfNotesBeforeAKeySignatureChange: 6,
    customDrillsMinMaximumNumberOfNotesBeforeAKeySignatureChange: 2,
    customDrillsMaxMaximumNumberOfNotesBeforeAKeySignatureChange: 32,

    // New training programs
    defaultCustomProgramColor: CustomProgramColor.Blue,
    defaultCustomProgramImage: CustomProgramImage.Yoskel,
  },
  [AppId.KIV]: {
    urlId: "kivrel",
    appDomain: appDomains[AppId.KIV],

    // Questions and scores
    classicModeScoringEnabled: false,
    requiredStars: 3,
    defaultNumberOfQuestions: 0,
    pointsPerAnswer: 0,
    arcadeMaxNumberOfWrongAnswer: 3,
    /** Makes every rhythm of a drill come from its first question on. */
    useMaximumQuestionNumber: false,
    numberOfCloudSlots: numberOfCloudSlots.kiv,

    // The range of each option of a custom drill. Bonus points are given for each second below the time limit
    customDrillsMinNumberOfQuestions: 4,
    customDrillsMaxNumberOfQuestions: 100,
    customDrillsMinPointsPerAnswer: 50,
    customDrillsMaxPointsPerAnswer: 2000,
    customDrillsPointsPerAnswerStep: 50,
    customDrillsMinTimeLimit: 1,
    customDrillsMaxTimeLimit: 180,
    customDrillsTimeLimitStep: 1,
    customDrillsMinBonusPoints: 5,
    customDrillsMaxBonusPoints: 200,
    customDrillsBonusPointsStep: 5,
    /** How often at most a rhythm may count in the draw of questions. */
    customDrillsMaxWeight: 16,
    customDrillsMaxRhythmElements: 64,
    customDrillsMaxFixedQuestions: 32,
    customDrillsMinTempo: 30,
    customDrillsMaxTempo: 200,
    customDrillsMinNumberOfBarsPerQuestion: 1,
    customDrillsMaxNumberOfBarsPerQuestion: 3,
    customDrillsMinNumberOfNotesPerQuestion: 2,
    customDrillsMaxNumberOfNotesPerQuestion: 16,
    customDrillsMinNumberOfBarsPerTimeSignature: 1,
    customDrillsMaxNumberOfBarsPerTimeSignature: 16,
    /** How far, in ms, a tap may be from its note. */
    customDrillsMinPrecisionLimit: 50,
    customDrillsMaxPrecisionLimit: 500,
    customDrillsPrecisionLimitStep: 5,

    // Staves, tempos in beats per minute, and pans from 0 (left) to 100 (right)
    maximumNumberOfNoteValuesPerStaff: 20,
    maximumNumberOfBarsPerStaff: 5,
    minTempo: 30,
    maxTempo: 200,
    metronomePan: 40,
    instrumentPan: 60,
    /** Also of polyrhythms. */
    twoVoiceMetronomePan: 50,
    twoVoiceInstrument1Pan: 70,
    twoVoiceInstrument2Pan: 30,

    // Polyrhythms and free practice
    polyrhythmNumberMin: 2,
    polyrhythmNumberMax: 11,
    polyrhythmMinTempo: 30,
    polyrhythmMaxTempo: 300,
    polyrhythmDefaultFirstNumber: 4,
    polyrhythmDefaultSecondNumber: 3,
    polyrhythmDefaultTempo: 66,
    polyrhythmDefaultMetronome: "classic",
    polyrhythmDefaultInstrument1: "kendang_high",
    polyrhythmDefaultInstrument2: "kendang_low",
    polyrhythmDefaultDecompositionVolume: 0.344,
    freePracticeMinTempo: 30,
    freePracticeMaxTempo: 300,
    freePracticeDefaultTempo: 66,
    freePracticeDefaultMetronome: "classic",
    freePracticeDefaultInstrument: "pizzicato_violin",
    freePracticeDefaultInstrument1: "kendang_high",
    freePracticeDefaultInstrument2: "kendang_low",

    // New training programs
    defaultCustomProgramColor: CustomProgramColor.Green,
    defaultCustomProgramImage: CustomProgramImage.Level1,
  },
};

type Table = typeof table;

/** The constants of each app. An app has only those that it uses. */
export const AppConfig: { readonly [App in AppId]: Readonly<Table[App]> } = table;
