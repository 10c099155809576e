import { beforeAll, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { Log } from "../../core/errors/Log";
import { KIVDrillType } from "../../core/KIVDrillType";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { Bar } from "../../music/rhythm/Bar";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { Tie } from "../../music/rhythm/Tie";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { Tuplet } from "../../music/rhythm/Tuplet";
import { loadEnglishTexts } from "../editor/editorForTests";
import {
  getAutomaticDescription,
  getAutomaticName,
  getCustomDrillDescription,
  getCustomDrillTitle,
  getDesc,
} from "./describeCustomDrill";
import { typedTextToMarkup } from "./typedTextToMarkup";

const { ZAV, KIV, YOSK } = AppId;
const { English, French } = NoteNaming;

beforeAll(loadEnglishTexts);

const thirds = "numbers=2,2|qualities=1,2";
const treble = "31|clefs=2|notePositions_2=0,1";
const focused = "31|clefs=2|notePositions_2=0,1,7|focusOn=7";

/** A text as it is seen: the names of its symbols are only read out. */
const see = (markup: string) => markup.replace(/<\/?span[^>]*>/g, "");

test.each([
  [ZAV, `1|${thirds}`, "Minor third (m3), major third (M3)."],
  [ZAV, `2|${thirds}|direction=2`, "m3, M3 (melodic, descending)."],
  [ZAV, `2|${thirds}|mode=3|direction=3`, "m3, M3 (melodic, harmonic)."],
  [ZAV, "4|chords=0,5|inversions=0", "M, 7 (including inversions)."],
  [ZAV, "5|chords=0,6|mode=2|chordPositions=2", "M, m{7} (harmonic, open positions)."],
  [ZAV, "10|fixedRoot=1|tonic=343|moves=2", "F[#] major, 5 notes (hard)."],
  [ZAV, "10|fixedRoot=0|tonic=343", "Major, 5 notes (easy)."],
  [ZAV, "11|keyMode=1|chordDensity=2|withInversions=1", "Minor, 4-note chords, with inversions."],
  [YOSK, treble, "E, F."],
  [YOSK, focused, "E, F, E, focus: E5."],
  [YOSK, `${focused}|keySignatures=1`, "Treble clef, G major/E minor (1 sharp), focus: E5."],
  [YOSK, `${treble}|keySignatures=-2`, "Treble clef, B[b] major/G minor (2 flats)."],
  [YOSK, `${treble}|keySignatures=1,2,3`, "Treble clef, mixed key signatures, up to 3 sharps."],
  [YOSK, `${treble}|keySignatures=1,-1`, "Treble clef, mixed key signatures, up to 1 sharp/flat."],
  [YOSK, `${treble}|keySignatures=1,-1,-2`, "Treble clef, mixed key signatures, up to 1 sharp, up to 2 flats."],
  [YOSK, `${treble}|keySignatures=1,3`, "Treble clef, mixed key signatures (G major, A major)."],
  [YOSK, "31|clefs=2,4,8", "Treble clef, bass clef and alto clef, clef changes every 4 to 6 notes."],
  [
    YOSK,
    "31|clefs=2,3,4,6,7,8,9|minimumNumberOfNotesBeforeAClefChange=1|maximumNumberOfNotesBeforeAClefChange=1",
    "All seven clefs, clef changes every note.",
  ],
])("%s %s is described as %s", (app, text, description) => {
  expect(see(getAutomaticDescription(new CustomDrill(app, text), English))).toBe(description);
});

test.each([
  [ZAV, `1|${thirds}|direction=1`, "Intervals: <m3, M3>\n| direction: <ascending>."],
  [
    ZAV,
    `2|${thirds}|mode=2|questions=20`,
    "Intervals: <m3, M3>\n| playing mode: <harmonic>\n| compound intervals: <no>\n| octaves: <3> to <4>\n| questions: <20>.",
  ],
  [ZAV, "10|fixedRoot=1|tonic=0|speed=800", "| tempo: <75>\n| fixed tonic: <random>\n| octaves"],
  [
    YOSK,
    `${treble}|keySignatures=1,2`,
    "| notes: <mi, fa> (treble clef)\n| key signature changes every <4> to <6> notes\n|",
  ],
  [
    YOSK,
    `${treble}|keySignatures=1`,
    "Key signatures: <sol major>\n| notes: <mi, fa> (treble clef)\n| forced seconds: <0%>.",
  ],
  [
    YOSK,
    `${treble}|maxIntervalNumber=7`,
    "Notes: <mi, fa> (treble clef)\n| forced seconds: <0%>\n| maximum interval: <octave>.",
  ],
  [YOSK, focused, "Notes: <mi, fa, mi> (treble clef), focus: <mi5>\n| forced seconds"],
  [YOSK, "31|clefs=2,4|notePositions_2=0|notePositions_4=0", "| notes: <mi> (treble clef) - <sol> (bass clef)\n|"],
  [
    YOSK,
    "31|clefs=2,4|notePositions_2=-2,-1,0,1,2,3,4,5,6,8|notePositions_4=0,1,2,5,6,7",
    "| notes: <do4–ré5, fa5> (treble clef) - <sol2–si2, mi3–sol3> (bass clef)\n|",
  ],
])("the settings of %s %s leave out what does not apply", (app, text, settings) => {
  expect(see(getDesc(new CustomDrill(app, text), French, "<", ">"))).toContain(settings);
});

test.each([
  [`2|${thirds}|direction=1`, "minor third, major third (melodic, ascending)."],
  ["5|chords=0,1,4", "major, minor, major seventh (melodic)."],
])("whoever hears %s read out tells major from minor", (text, words) => {
  const description = getAutomaticDescription(new CustomDrill(ZAV, text), English);
  expect(description.replace(/<span class="symbol" title="([^"]+)">.*?<\/span>/g, "$1")).toBe(words);
});

test.each([
  [ZAV, "11", "Chords and degrees"],
  [YOSK, "31|clefs=4", "Bass clef"],
  [YOSK, "31|clefs=4|keySignatures=1", "Key signatures"],
  [YOSK, "31|clefs=2,4", "Mixed clefs"],
  [YOSK, "31", ""],
])("%s %s is named %s", (app, text, name) => {
  expect(getAutomaticName(new CustomDrill(app, text))).toBe(name);
});

function createRhythmDrill(type: KIVDrillType, ...meters: readonly TimeSignature[]): CustomDrill {
  const drill = new CustomDrill(KIV, type);
  for (const meter of meters) drill.getDrillConfig().addTimeSignature(meter);
  const bar = new Bar(meters[0]!);
  const { QUARTER, EIGHTH } = NoteValue;
  bar.setElements([QUARTER, Tie.INSTANCE, Tuplet.EIGHTH_3_2, EIGHTH, EIGHTH, EIGHTH, QUARTER]);
  drill.getDrillConfig().addQuestion(bar);
  return drill;
}

test("a rhythm drill names its notes, then its tuplets and ties, then its meters", () => {
  const meters = [TimeSignature.TS_3_4, TimeSignature.TS_6_8];
  const reading = createRhythmDrill(KIVDrillType.RhythmReading, ...meters);
  expect(getAutomaticDescription(reading)).toBe(
    "Quarter notes, eighth notes, triplets and ties. 3/4 and 6/8 time signatures.",
  );
  expect(getDesc(reading, English, "<", ">")).toMatch(
    /^Time signatures: <3\/4, 6\/8>\n.*\| measures per time signature: <2 to 3>\n\| mixed meters.*fixed questions: <1>\.$/s,
  );
  // Once all questions are fixed, no other meter comes.
  reading.getDrillConfig().numberOfQuestions = 1;
  expect(getAutomaticDescription(reading)).toMatch(/ 3\/4 time signature\.$/);
  const imitation = createRhythmDrill(KIVDrillType.RhythmImitation, ...meters);
  expect(getDesc(imitation, English)).not.toContain("per time signature");
});

test("a list shows the user's own texts only where the drill asks for them", () => {
  const texts = `${thirds}|customName=Mine|customDescription=<i>Slow`;
  const show = (drill: CustomDrill) => [getCustomDrillTitle(drill), see(getCustomDrillDescription(drill))];
  expect(show(new CustomDrill(ZAV, `3|name=2|description=2|${texts}`))).toEqual(["Mine", "&#60;i&#62;Slow"]);
  expect(show(new CustomDrill(ZAV, `3|description=1|${texts}`))).toEqual(["Interval spelling recognition", "m3, M3."]);
});

test("a drill that cannot be described does not break the list", () => {
  vi.spyOn(Log, "W").mockReturnValue();
  expect(getCustomDrillDescription(new CustomDrill(ZAV, "5|chords=999"))).toBe("");
  expect(getCustomDrillDescription(new CustomDrill(KIV, "21|drillConfig=?"))).toBe("");
});

test.each([
  { typed: "[slow] {softly}", markup: "[slow] {softly}" },
  { typed: "one\ntwo C:\\notes", markup: "one<br />two C:&#92;notes" },
  { typed: "m{7b5} {<a>}", markup: "m<sup>7b5</sup> {&#60;a&#62;}" },
  { typed: "F[#]", markup: 'F<sup><span class="accidental">#</span></sup>' },
  { typed: "dorian [[b]]2", markup: 'dorian <span class="accidental">b</span>2' },
])("typed $typed keeps only its musical marks", ({ typed, markup }) => {
  expect(typedTextToMarkup(typed)).toBe(markup);
});
