import { expect, test, vi } from "vitest";
import { setSnackbarProvider } from "../../../core/snacks";
import { type AskForMeter, getEquation, type MeterLink } from "../../../music/rhythm/meterChanges";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { parseItems, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { Tuplet } from "../../../music/rhythm/Tuplet";
import { storedStavesOf, visit } from "./freePracticeForTests";
import { FreePracticeRun } from "./FreePracticeRun";

const { EqualBeats, EqualNoteDurations } = MixedMetersType;
const dismiss: AskForMeter = () => {};
const choose =
  (text: string, link?: MeterLink): AskForMeter =>
  (previousBar, onChosen) => {
    const meter = parseTimeSignature(text);
    onChosen(meter, link && getEquation(link, previousBar!.timeSignature, meter));
  };

/** A tuplet brings its first note along. */
function write({ edit }: FreePracticeRun, rhythm: string): void {
  for (const item of parseItems(rhythm)) {
    if (item instanceof NoteValue) edit!.input.onNoteValueInput(item);
    else if (item instanceof Tuplet) edit!.input.onTupletInput(item, false);
    else edit!.input.onTieInput();
  }
}

function writeOver(run: FreePracticeRun, index: number, rhythm: string): void {
  run.editStaff(index, dismiss);
  run.edit!.input.moveCursorAtBeginningOfStaff();
  write(run, rhythm);
}

const barsOf = (run: FreePracticeRun) => run.configuration.staves.flatMap((staff) => staff.getBars());
const itemsOf = (run: FreePracticeRun) => barsOf(run).map((bar) => bar.elements);
const parse = (bars: string) => bars.split("|").map(parseItems);

test("writing past the end goes on in a new bar, and is there at the next visit", () => {
  const run = visit({ staves: storedStavesOf("3/4: 4 4 4") });
  writeOver(run, 0, "2 4 ~ 2. 3:2/4 4 4 4");
  run.finishStaffEditing();
  const next = new FreePracticeRun(() => {});
  expect(itemsOf(next)).toEqual(parse("2 4 ~ | ~ 2. | 3:2/4 4 4 4 4"));
  expect(barsOf(next).map((bar) => bar.displayTimeSignature)).toEqual([true, false, false]);
});

test.each([
  { bars: "4 4 | 2", erased: "4 4" },
  { bars: "4 4 | 8 8b 4b", erased: "4 4" },
  { bars: "4 ~ 8 8b", erased: "4 ~ 4b" },
  { bars: "3:2/4 4 4r 4b", erased: "3:2/4 4 4b 4b" },
])("erasing in $bars begins with what was written last", ({ bars, erased }) => {
  const run = visit({ staves: storedStavesOf(`2/4: ${bars}`) });
  run.editStaff(0, dismiss);
  run.edit!.input.onCorrectClick();
  run.finishStaffEditing();
  expect(itemsOf(run)).toEqual(parse(erased));
});

test("what opens a fifth bar is accepted, a sixth bar is refused with a message", () => {
  const enqueue = vi.fn(() => 0);
  setSnackbarProvider({ enqueue, close() {} });
  const run = visit({ twoVoices: true });
  run.editStaff(0, dismiss);
  const writeRest = () => run.edit!.input.onNoteValueInput(NoteValue.WHOLE_REST);
  write(run, "1 1 1 1");
  // The wheel goes by this answer when it turns back from the rests.
  expect(writeRest()).toBe(true);
  expect(enqueue).not.toHaveBeenCalled();
  expect(writeRest()).toBe(false);
  expect(run.edit!.staff.getBars()).toHaveLength(10);
  expect(enqueue).toHaveBeenCalledOnce();
});

test.each([
  { link: undefined, tempo: 40 },
  { link: EqualNoteDurations, tempo: 40 },
  { link: EqualBeats, tempo: 60 },
] as const)("6/8 after 4/4 at 60 with link $link goes at $tempo, and so does a further staff", ({ link, tempo }) => {
  const run = visit({ multipleTimeSignatures: true });
  run.editStaff(0, choose("6/8", link));
  write(run, "1 2.");
  run.finishStaffEditing();
  run.addStaff();
  expect(barsOf(run).map((bar) => `${bar.timeSignature.toString()} ${bar.tempo}`)).toEqual([
    "4/4 60",
    `6/8 ${tempo}`,
    `6/8 ${tempo}`,
  ]);
});

test.each([
  { staff: 0, multipleTimeSignatures: false, rhythm: "", asks: true },
  { staff: 0, multipleTimeSignatures: false, rhythm: "4", asks: false },
  { staff: 1, multipleTimeSignatures: false, rhythm: "", asks: false },
  { staff: 1, multipleTimeSignatures: true, rhythm: "", asks: true },
])("erasing at the start asks for a meter: %o", ({ staff, multipleTimeSignatures, rhythm, asks }) => {
  const run = visit({ multipleTimeSignatures });
  run.addStaff();
  run.editStaff(staff, choose("5/4"));
  if (rhythm) write(run, rhythm);
  run.edit!.input.moveCursorAtBeginningOfStaff();
  run.edit!.input.onCorrectClick();
  expect(run.edit!.staff.getBar(0, 0).timeSignature.toString()).toBe(asks ? "5/4" : "4/4");
});

test("whoever erases once too often can stay in the meter", () => {
  const run = visit({ staves: storedStavesOf("3/4: 2.") });
  const ask = vi.fn<AskForMeter>();
  run.editStaff(0, ask);
  run.edit!.input.onCorrectClick();
  expect(ask).not.toHaveBeenCalled();
  run.edit!.input.onCorrectClick();
  expect(ask.mock.lastCall![2]!.toString()).toBe("3/4");
});

test("the link of a staff and the meter announced for it follow the staff before", () => {
  const run = visit({ multipleTimeSignatures: true });
  const setMeter = (index: number, ask: AskForMeter) => {
    run.editStaff(index, ask);
    run.edit!.input.onCorrectClick();
    run.finishStaffEditing();
  };
  const getJoint = () => [
    run.configuration.staves[0]!.getCautionaryTimeSignature()?.toString(),
    barsOf(run)[1]?.mixedMeterHelper?.toString(),
  ];
  run.addStaff();
  setMeter(1, choose("6/8", EqualBeats));
  expect(getJoint()).toEqual(["6/8", "1/4=1/4D"]);
  setMeter(0, choose("2/2"));
  expect(getJoint()).toEqual(["6/8", "1/2=1/4D"]);
  setMeter(0, choose("9/8"));
  expect(getJoint()).toEqual(["6/8", undefined]);
  run.removeStaff();
  expect(getJoint()).toEqual([undefined, undefined]);
});

test("blank bars at the end are dropped, but not one in which the second voice plays", () => {
  const run = visit({ twoVoices: true, staves: storedStavesOf("2/4: 2 | 2") });
  run.editStaff(0, dismiss);
  run.edit!.input.onMovementInput("down");
  // The whole note gets a new bar, and does not fit into that either.
  write(run, "2 1");
  expect(run.edit!.staff.getNumberOfBars()).toBe(3);
  run.finishStaffEditing();
  expect(barsOf(run).map((bar) => bar.isOnlyBlanksOrEmpty())).toEqual([false, false, true, false]);
});

test("a tie between two staves is made and taken away from either side", () => {
  const run = visit({ staves: storedStavesOf("2/4: 2", "2/4: 2") });
  const toggleTie = (index: number) => {
    run.editStaff(index, dismiss);
    if (index === 1) run.edit!.input.moveCursorAtBeginningOfStaff();
    write(run, "~");
    run.finishStaffEditing();
    return itemsOf(run);
  };
  const [tied, apart] = [parse("2 ~ | ~ 2"), parse("2 | 2")];
  expect(toggleTie(1)).toEqual(tied);
  expect(toggleTie(0)).toEqual(apart);
  expect(toggleTie(0)).toEqual(tied);
  expect(toggleTie(1)).toEqual(apart);
});

test.each([
  { before: [], rhythm: "4 4" },
  { before: ["2/4: 4 4r"], rhythm: "4 4r | 4 4" },
])("a tie that no note leads into is dropped, so that the note behind it is heard: $rhythm", ({ before, rhythm }) => {
  const run = visit({ staves: storedStavesOf(...before, "2/4: 2") });
  writeOver(run, before.length, "~ 4 4");
  run.finishStaffEditing();
  expect(itemsOf(run)).toEqual(parse(rhythm));
});

test("taking away the tie into a tuplet leaves the tuplet", () => {
  const run = visit({ staves: storedStavesOf("2/4: 2") });
  writeOver(run, 0, "2 ~ 3:2/4 4 4");
  for (let step = 0; step < 3; step++) run.edit!.input.onMovementInput("left");
  write(run, "~");
  run.finishStaffEditing();
  expect(itemsOf(run)).toEqual(parse("2 | 3:2/4 4 4 4"));
});

test.each([
  { voices: "4 4", erased: 1, kept: "4 4b" },
  { voices: "4 4", erased: 2, kept: "4 4" },
  { voices: "4 4 | 2", erased: 2, kept: "4 4 | 2" },
  { voices: "4 4 | 2", erased: 2, written: "2", kept: "2 | 2" },
])("who leaves $voices after erasing $erased notes and writing '$written' finds $kept", (row) => {
  const run = visit({ twoVoices: row.voices.includes("|"), staves: storedStavesOf(`2/4: ${row.voices}`) });
  run.editStaff(0, dismiss);
  for (let i = 0; i < row.erased; i++) run.edit!.input.onCorrectClick();
  if (row.written) write(run, row.written);
  run.keepStaffEditing();
  expect(itemsOf(new FreePracticeRun(() => {}))).toEqual(parse(row.kept));
});

test("an abandoned edit changes nothing", () => {
  const run = visit({ staves: storedStavesOf("2/4: 4 4") });
  run.editStaff(0, dismiss);
  write(run, "2 2");
  run.abandonStaffEditing();
  expect(itemsOf(run)).toEqual(parse("4 4"));
});

test("a second voice comes blank and goes without touching the first", () => {
  const run = visit({ staves: storedStavesOf("2/4: 4 4 | 2") });
  run.setTwoVoices(true);
  expect(barsOf(run).map((bar) => bar.isOnlyBlanksOrEmpty())).toEqual([false, true, false, true]);
  run.setTwoVoices(false);
  expect(itemsOf(run)).toEqual(parse("4 4 | 2"));
});
