/*
 * Holds the fixed plan of the built-in drills: which type stands at which place, and whether its
 * notes sound together. Places are positions: a drill counted from 1 is the entry at that index
 * minus one, so inserting, removing or moving an entry renumbers what follows it. The short
 * constants are shared entries that the classic and easy tables repeat, while the arcade table
 * lists bare types. The numbers made from these places also serve as keys in the store, for
 * instance for a chosen tempo, so a renumbered drill would meet what was stored for another.
 */
import { AppId } from "../core/AppId";
import { KIVDrillType } from "../core/KIVDrillType";
import type { DrillType } from "./DrillType";
import { YOSKDrillType } from "./YOSKDrillType";
import { ZAVDrillType } from "./ZAVDrillType";

/**
 * The type parameter lets a table narrow its entries. Because easyDrills holds entries of
 * ZAVDrillType, easyNumbering can return that type without a cast.
 */
export interface DrillEntry<Type extends DrillType = DrillType> {
  readonly type: Type;
  /** The notes of a question sound together; otherwise one after the other. */
  readonly isHarmonic: boolean;
}

/**
 * Chapters are readonly because their entries are shared: one object such as IR stands at many
 * places, and changing it would change all of them.
 */
type Chapter<Type extends DrillType = DrillType> = readonly DrillEntry<Type>[];

/**
 * The type parameter is inferred from the argument, so the entry keeps its narrow enum type
 * instead of widening to DrillType.
 */
const melodic = <Type extends DrillType>(type: Type): DrillEntry<Type> => ({ type, isHarmonic: false });
const harmonic = <Type extends DrillType>(type: Type): DrillEntry<Type> => ({ type, isHarmonic: true });

// Names so short that a chapter fits on a line. An H at the end stands for harmonic.
const IS = melodic(ZAVDrillType.IntervalSpelling);
const IR = melodic(ZAVDrillType.IntervalRecognition);
/**
 * Has the same type as IR and differs only in isHarmonic. The type alone therefore does not tell
 * the two apart, and code that needs the difference has to look up the entry.
 */
const IRH = harmonic(ZAVDrillType.IntervalRecognition);
const ISR = melodic(ZAVDrillType.IntervalSpellingRecognition);
const CS = melodic(ZAVDrillType.ChordSpelling);
const CR = melodic(ZAVDrillType.ChordRecognition);
const CRH = harmonic(ZAVDrillType.ChordRecognition);
const CSR = melodic(ZAVDrillType.ChordSpellingRecognition);
const SS = melodic(ZAVDrillType.ScaleSpelling);
const SR = melodic(ZAVDrillType.ScaleRecognition);
const SSR = melodic(ZAVDrillType.ScaleSpellingRecognition);
const MD = melodic(ZAVDrillType.MelodicDictation);
const CDRH = harmonic(ZAVDrillType.ChordDegreeRecognition);

/**
 * Rhythm entries are all made with melodic, which here means no more than that isHarmonic is
 * false.
 */
const I = melodic(KIVDrillType.RhythmImitation);
const R = melodic(KIVDrillType.RhythmReading);
const D = melodic(KIVDrillType.RhythmDictations);
/**
 * The 2 belongs to the type, not to a number of drills: each R2 in a chapter is one drill.
 */
const R2 = melodic(KIVDrillType.TwoVoiceRhythmReading);
const D2 = melodic(KIVDrillType.TwoVoiceRhythmDictations);

const noteReading = melodic(YOSKDrillType.NoteReading);
/**
 * Makes a chapter from its length alone, with the same entry at each place: reading(9) gives
 * drills 1 to 9. It takes a single parameter because it is handed to map directly, which also
 * passes an index and the array.
 */
const reading = (numberOfDrills: number): Chapter => Array<DrillEntry>(numberOfDrills).fill(noteReading);

/** Level by level, chapter by chapter. */
export const classicDrills: Readonly<Record<AppId, readonly (readonly Chapter[])[]>> = {
  [AppId.ZAV]: [
    [
      [IS, IS, IR, IRH],
      [IS, IS, IR, IRH, IR, IRH],
      [CS, CS, CR, CRH],
      [IS, IS, IR, IRH, IR, IRH],
      [CS, CS, CR, CRH, CR, CRH, CR, CRH],
      [IS, IS, IR, IRH, IR, IRH],
      [CR, CRH, CR, CRH],
    ],
    [
      [IS, IS, IS, IR, IRH, IR, IRH],
      [CS, CS, CR, CRH],
      [IS, IS, IS, IR, IRH, IR, IRH],
      [CS, CS, CS, CS, CR, CRH, CR, CRH],
      [CS, CR, CRH, CR, CRH],
      [CS, CS, CR, CRH, CR, CRH, CR, CRH],
      [IR, IRH, IR, IRH],
      [IS, ISR, CS, CSR, IR, IRH, CR, CRH],
    ],
    [
      [SS, SS, SS, SS, SR],
      [SS, SS, SR, SR],
      [SS, SS, SR, SR],
      [SS, SS, SSR, SR],
      [MD, MD, MD, MD],
      [MD, MD, MD, MD],
      [CDRH, CDRH, CDRH, CDRH],
    ],
    [
      [CR, CRH, CR, CRH],
      [CR, CRH, CR, CRH, CR, CRH],
      [CR, CRH, CR, CRH, CR, CRH],
      [CR, CRH, CR, CRH, CR, CRH],
      [CR, CRH, CR, CRH, CR, CRH],
      [CR, CRH, CR, CRH, CR, CRH, CR, CRH],
    ],
  ],
  [AppId.KIV]: [
    [
      [I, R, D, I, R, D, I, R, D],
      [I, R, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, R, D, R, D],
      [I, R, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [R, R, R, R, R],
      [R2, R2, R2, R2, R2, R2, R2, R2, D2, D2, D2, D2],
    ],
    [
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, I, R, D],
      [I, R, D, R, D, R, D],
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [R, R, R, R, R],
      [R2, R2, R2, R2, R2, R2, D2, D2, D2],
    ],
    [
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [R2, R2, R2, R2, R2, R2, R2, R2, R2, R2, R2, R2, R2],
    ],
    [
      [I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [I, R, D, I, R, D],
      [I, R, D, I, R, D],
      [I, R, D, I, R, D, I, R, D],
      [R, R, D, R, D],
    ],
  ],
  [AppId.YOSK]: [
    [9, 9, 16, 12, 9, 9, 16, 4].map(reading),
    [9, 9, 16, 4, 9, 9, 16, 8].map(reading),
    [9, 9, 16, 9, 9, 16, 9, 9, 16, 4].map(reading),
  ],
};

/** Chapter by chapter. Only Zavelin has an easy mode. */
export const easyDrills: readonly Chapter<ZAVDrillType>[] = [
  [IR, IR, IR],
  [IR, IR, IR],
  [IRH, IRH, IRH, IRH, IRH, IRH],
  [CR, CR, CRH],
  [IR, IR, IR, IR],
  [IRH, IRH, IRH, IRH],
  [CR, CR, CR, CR, CRH],
  [IR, IR, IR],
  [IRH, IRH, IRH],
  [CR, CR, CRH, CR, CR, CRH],
  [CR, CR, CRH, CR, CR, CRH],
  [SR, SR, SR, SR, SR],
];

/**
 * The arcade table needs the bare types, as it stores no isHarmonic. The constants above are
 * entries and would not fit there.
 */
const { IntervalRecognition, ChordRecognition, ScaleRecognition, MelodicDictation, ChordDegreeRecognition } =
  ZAVDrillType;
const { RhythmReading, RhythmDictations, TwoVoiceRhythmReading } = KIVDrillType;

/**
 * One flat list for each app, without levels or chapters, where arcade drill n is the entry at
 * index n - 1. For ZAV the blocks end at 4, 10, 13, 17 and 21, so drill 13 is the last
 * ScaleRecognition and drill 14 the first MelodicDictation. Changing the length of a block moves
 * all blocks behind it.
 */
export const arcadeDrills: Readonly<Record<AppId, readonly DrillType[]>> = {
  [AppId.ZAV]: [
    ...Array<DrillType>(4).fill(IntervalRecognition),
    ...Array<DrillType>(6).fill(ChordRecognition),
    ...Array<DrillType>(3).fill(ScaleRecognition),
    ...Array<DrillType>(4).fill(MelodicDictation),
    ...Array<DrillType>(4).fill(ChordDegreeRecognition),
  ],
  [AppId.KIV]: [
    ...[RhythmReading, RhythmDictations, TwoVoiceRhythmReading],
    ...[RhythmReading, RhythmDictations, TwoVoiceRhythmReading],
    ...[RhythmReading, RhythmDictations, TwoVoiceRhythmReading],
    ...[RhythmReading, RhythmReading],
  ],
  [AppId.YOSK]: Array<DrillType>(19).fill(YOSKDrillType.NoteReading),
};
