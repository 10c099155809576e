/*
 * Checks the drill tables through the classes and numbering functions that read them. Walks from
 * the first drill to the last prove that the order has no gaps or repeats and that numbers and
 * places convert both ways. Samples then pin types at chosen places, and addresses just outside
 * the tables must be refused. The expected totals and numbers are written out by hand, so a
 * deliberate change of a table has to be repeated here.
 */
import { expect, test } from "vitest";
import { AppId } from "../core/AppId";
import { KIVDrillType } from "../core/KIVDrillType";
import { ArcadeDrill } from "./ArcadeDrill";
import { ClassicModeDrill } from "./ClassicModeDrill";
import * as classicNumbering from "./classicNumbering";
import type { ClassicAddress } from "./classicNumbering";
import { EasyDrill } from "./EasyDrill";
import * as easyNumbering from "./easyNumbering";
import { YOSKDrillType } from "./YOSKDrillType";
import { ZAVDrillType } from "./ZAVDrillType";

/**
 * The enum members are unpacked to keep the rows of the tables below short.
 */
const { ZAV, KIV, YOSK } = AppId;

/** Every drill from one on, as a user who always goes on meets them. */
function walk<Drill extends { number: number; getNextDrill(): Drill | undefined }>(first: Drill): number[] {
  // Ends when getNextDrill returns undefined. A successor that led back to an earlier drill would
  // keep this loop from ending.
  const numbers: number[] = [];
  for (let drill: Drill | undefined = first; drill; drill = drill.getNextDrill()) numbers.push(drill.number);
  return numbers;
}

// The last number shows how a place is packed. ZAV uses one digit each for chapter and drill, so
// 468 is level 4, chapter 6, drill 8. KIV and YOSK use two digits each, so 40605 is level 4,
// chapter 6, drill 5; their chapters can have more than nine drills.
test.each([
  { app: ZAV, drills: 154, last: 468 },
  { app: KIV, drills: 252, last: 40605 },
  { app: YOSK, drills: 270, last: 31004 },
])("the way through $app leads over $drills drills, each of which its number finds again", ({ app, drills, last }) => {
  const numbers = walk(new ClassicModeDrill(app, 1, 1, 1));
  expect(numbers).toHaveLength(drills);
  expect(numbers).toHaveLength(classicNumbering.getTotalNumberOfDrills(app));
  expect(numbers.at(-1)).toBe(last);
  // Comparing with a sorted copy without duplicates checks two things at once: no drill is met
  // twice, and the numbers rise along the way.
  expect(numbers).toEqual([...new Set(numbers)].sort((a, b) => a - b));
  for (const number of numbers) {
    // Goes from the number to the place and back, so both directions of the conversion have to
    // agree.
    const { level, chapter, drill } = new ClassicModeDrill(app, number);
    expect(classicNumbering.getNumber(app, level, chapter, drill)).toBe(number);
  }
});

test("the way through the easy mode leads over 51 drills", () => {
  const numbers = walk(new EasyDrill(1, 1));
  expect(numbers).toHaveLength(51);
  // The step from 13 to 21 shows the change of chapter, since chapter 1 has three drills. The last
  // number, 125, is chapter 12, drill 5: a chapter may have two digits, a drill only one.
  expect(numbers.slice(0, 4)).toEqual([11, 12, 13, 21]);
  expect(numbers.at(-1)).toBe(125);
});

// Several rows sit where neighbours differ. In chapter 2.8, for example, drill 284 is the fourth
// entry, CSR, and 286 the sixth, IRH, so a shift by one place would show.
test.each([
  { app: ZAV, number: 111, type: ZAVDrillType.IntervalSpelling, isHarmonic: false },
  { app: ZAV, number: 284, type: ZAVDrillType.ChordSpellingRecognition, isHarmonic: false },
  { app: ZAV, number: 286, type: ZAVDrillType.IntervalRecognition, isHarmonic: true },
  { app: ZAV, number: 371, type: ZAVDrillType.ChordDegreeRecognition, isHarmonic: true },
  { app: ZAV, number: 468, type: ZAVDrillType.ChordRecognition, isHarmonic: true },
  { app: KIV, number: 10503, type: KIVDrillType.RhythmImitation, isHarmonic: false },
  { app: KIV, number: 11112, type: KIVDrillType.TwoVoiceRhythmDictations, isHarmonic: false },
  { app: YOSK, number: 10316, type: YOSKDrillType.NoteReading, isHarmonic: false },
])("$app $number is of type $type", ({ app, number, type, isHarmonic }) => {
  expect(new ClassicModeDrill(app, number).type).toBe(type);
  expect(classicNumbering.isHarmonic(app, number)).toBe(isHarmonic);
});

test.each([
  { number: 36, type: ZAVDrillType.IntervalRecognition, isHarmonic: true },
  { number: 75, type: ZAVDrillType.ChordRecognition, isHarmonic: true },
  { number: 81, type: ZAVDrillType.IntervalRecognition, isHarmonic: false },
  { number: 101, type: ZAVDrillType.ChordRecognition, isHarmonic: false },
  { number: 121, type: ZAVDrillType.ScaleRecognition, isHarmonic: false },
])("easy drill $number is of type $type", ({ number, type, isHarmonic }) => {
  expect(new EasyDrill(number).type).toBe(type);
  expect(easyNumbering.isHarmonic(number)).toBe(isHarmonic);
});

// The place 1.1.14 would have the number of drill 1.2.4; fractions and the like come from addresses that somebody typed.
test.each<{ app: AppId; address: ClassicAddress }>([
  { app: ZAV, address: [110] },
  { app: ZAV, address: [469] },
  { app: ZAV, address: [470] },
  { app: ZAV, address: [1, 1, 14] },
  { app: ZAV, address: [0, 1, 1] },
  { app: KIV, address: [10510] },
  { app: KIV, address: [5, 1, 1] },
  { app: YOSK, address: [10317] },
  { app: YOSK, address: [1, 1, 1.5] },
  { app: YOSK, address: [1, NaN, 1] },
])("no drill of $app stands at $address", ({ app, address }) => {
  // The check and the constructor are tested together, so that they cannot disagree on what is
  // valid.
  expect(classicNumbering.isAValidDrill(app, ...address)).toBe(false);
  // The message repeats the address as it was given, joined by dots: 110 stays 110, and the parts
  // 1, 1, 14 become 1.1.14.
  expect(() => new ClassicModeDrill(app, ...address)).toThrow(`${address.join(".")} is not a valid drill number`);
});

test("numbers outside the easy and the arcade mode are refused", () => {
  // The number 10 splits into chapter 1 and drill 0, and drills count from 1. Below, 13.1 fails
  // because there are twelve chapters.
  expect(() => new EasyDrill(10)).toThrow("10 is not a valid drill number");
  expect(() => new EasyDrill(13, 1)).toThrow("13.1 is not a valid drill number");
  // One past the end of the 21 arcade drills of ZAV.
  expect(() => new ArcadeDrill(ZAV, 22)).toThrow("22 is not a valid arcade drill number");
  expect(() => new ArcadeDrill(KIV, 0)).toThrow("0 is not a valid arcade drill number");
  expect(new ArcadeDrill(YOSK, 19).type).toBe(YOSKDrillType.NoteReading);
});

// These numbers lie at the ends of blocks in the arcade table, where a wrong offset changes the
// type.
test.each([
  { app: ZAV, number: 13, type: ZAVDrillType.ScaleRecognition },
  { app: ZAV, number: 14, type: ZAVDrillType.MelodicDictation },
  { app: KIV, number: 9, type: KIVDrillType.TwoVoiceRhythmReading },
  { app: KIV, number: 11, type: KIVDrillType.RhythmReading },
])("arcade drill $number of $app is of type $type", ({ app, number, type }) => {
  expect(new ArcadeDrill(app, number).type).toBe(type);
});
