/*
 * Tests the rules of the drill in which a scale is to be written: which answers count as right,
 * which notes are shown as the right ones, and which tonics are drawn. No drill run is involved.
 * The tests make a state with createState and then fill it by hand or through drawQuestion, so
 * whatever a run would keep up to date, such as the number of questions, they have to keep up
 * themselves.
 */
import { expect, test } from "vitest";
import { readNote, readNotes } from "../../../music/pitch/notesForTests";
import { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";
import { ZAVDrillType } from "../../ZAVDrillType";
import { getRightNotes, scaleSpelling } from "./scaleSpelling";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";

const { classic, custom } = getTestConfigs(ZAVDrillType.ScaleSpelling);
const { createState, drawQuestion, isWrittenRight } = scaleSpelling;

const { Major, Blues, WholeTone, Locrian } = ScaleType;

// The second case ends on the octave and passes; in the third the eighth note is D, which does not
// repeat the first note, so the whole answer is wrong. B# sounds like C but does not spell C
// major. The whole tone scale on D is handed back just as it was written, flats and sharps mixed.
test.each([
  { scale: Major, tonic: "C", written: "C D E F G A B", right: "C D E F G A B" },
  { scale: Major, tonic: "C", written: "C D E F G A B C", right: "C D E F G A B" },
  { scale: Major, tonic: "C", written: "C D E F G A B D", isWrong: true, right: "C D E F G A B" },
  { scale: Major, tonic: "C", written: "B# D E F G A A#", isWrong: true, right: "C D E F G A B" },
  { scale: Blues, tonic: "C", written: "C Eb F Gb G Bb", right: "C Eb F Gb G Bb" },
  { scale: Blues, tonic: "C", written: "C D# F Gb G Bb", isWrong: true, right: "C Eb F Gb G Bb" },
  { scale: WholeTone, tonic: "D", written: "D E Gb Ab A# C", right: "D E Gb Ab A# C" },
  { scale: WholeTone, tonic: "Gb", written: "Gb Ab Bb C D F", isWrong: true, right: "Gb Ab Bb C D E" },
])("$written for scale $scale on $tonic", ({ scale: type, tonic, written, isWrong = false, right }) => {
  const config = classic(3, 4, 2);
  const state = createState(config);
  state.asked = { scale: new Scale(type), tonic: readNote(tonic) };
  state.answeredNotes.push(...readNotes(written));
  expect(isWrittenRight!(state, config)).toBe(!isWrong);
  expect(
    getRightNotes(state)
      .map((note) => note.getName())
      .join(" "),
  ).toBe(right);
});

test("a drill begins with the white keys, and each of them comes once", () => {
  const config = classic(3, 3, 1);
  const state = createState(config);
  const randomInt = createChance(4);
  // 40 % of 16 questions
  const tonics = Array.from({ length: 6 }, () => {
    // 40 % of 16 is 6.4, so six questions still lie within the plain part.
    expect(drawQuestion(state, config, randomInt)).toBe(true);
    state.stats.numberOfQuestions++;
    return state.asked!.tonic.getName();
  });
  expect(new Set(tonics).size).toBe(6);
  // A sharp or flat in a single name would bring in a character outside A to G.
  expect(tonics.join("")).toMatch(/^[A-G]+$/);
});

test("no scale stands on a tonic that nobody would choose for it", () => {
  const config = custom(`scales=${Major},${Locrian}`);
  const state = createState(config);
  const randomInt = createChance(5);
  const tonics = new Map([Major, Locrian].map((type) => [type, new Set<string>()]));
  // So many draws let the rarer tonics turn up as well: the lists below must match exactly, so a
  // missing tonic fails just like a forbidden one.
  for (let question = 0; question < 600; question++) {
    drawQuestion(state, config, randomInt);
    tonics.get(state.asked!.scale.getType())!.add(state.asked!.tonic.getName());
  }
  const sorted = (type: ScaleType) => [...tonics.get(type)!].toSorted().join(" ");
  expect(sorted(Major)).toBe("A Ab B Bb C D Db E Eb F F# G Gb");
  expect(sorted(Locrian)).toBe("A A# B C C# D D# E F F# G G#");
});
