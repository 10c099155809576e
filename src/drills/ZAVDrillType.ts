/** Stored in custom drills, where the types of the three apps share one range of numbers. */
export enum ZAVDrillType {
  IntervalSpelling = 1,
  IntervalRecognition = 2,
  IntervalSpellingRecognition = 3,
  ChordSpelling = 4,
  ChordRecognition = 5,
  ChordSpellingRecognition = 6,
  ScaleSpelling = 7,
  ScaleRecognition = 8,
  ScaleSpellingRecognition = 9,
  MelodicDictation = 10,
  ChordDegreeRecognition = 11,
}

/** In the order in which users choose from them. */
export const zavDrillTypes = Object.values(ZAVDrillType).filter((type) => typeof type === "number");
