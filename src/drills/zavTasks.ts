/*
 * Describes each type of drill by three facts: what it is about, whether the question is heard or
 * read, and whether the answer is written or named. It is a plain table to look up by drill type,
 * with no logic of its own.
 */
import type { ZAVDrillTypeTable } from "./DrillType";
import { ZAVDrillType } from "./ZAVDrillType";

/**
 * Intervals, chords and scales each have three drills: read and written, heard and named, read and
 * named. Melody and Degree have one each, both heard.
 */
export type ZAVSubject = "Interval" | "Chord" | "Scale" | "Melody" | "Degree";

interface ZAVTask {
  readonly subject: ZAVSubject;
  /**
   * A question that is read can be a name whose notes are wanted, or notes whose name is wanted.
   */
  readonly question: "heard" | "read";
  /** The user writes notes, or names what is heard or read. */
  readonly answer: "written" | "named";
}

/** The user's task in each type of Zavelin's drills. */
export const zavTasks: ZAVDrillTypeTable<ZAVTask> = {
  [ZAVDrillType.IntervalSpelling]: { subject: "Interval", question: "read", answer: "written" },
  [ZAVDrillType.IntervalRecognition]: { subject: "Interval", question: "heard", answer: "named" },
  [ZAVDrillType.IntervalSpellingRecognition]: { subject: "Interval", question: "read", answer: "named" },
  [ZAVDrillType.ChordSpelling]: { subject: "Chord", question: "read", answer: "written" },
  [ZAVDrillType.ChordRecognition]: { subject: "Chord", question: "heard", answer: "named" },
  [ZAVDrillType.ChordSpellingRecognition]: { subject: "Chord", question: "read", answer: "named" },
  [ZAVDrillType.ScaleSpelling]: { subject: "Scale", question: "read", answer: "written" },
  [ZAVDrillType.ScaleRecognition]: { subject: "Scale", question: "heard", answer: "named" },
  [ZAVDrillType.ScaleSpellingRecognition]: { subject: "Scale", question: "read", answer: "named" },
  [ZAVDrillType.MelodicDictation]: { subject: "Melody", question: "heard", answer: "written" },
  [ZAVDrillType.ChordDegreeRecognition]: { subject: "Degree", question: "heard", answer: "named" },
};
