// @vitest-environment jsdom
import { act, render, screen } from "@testing-library/react";
import { beforeAll, expect, test } from "vitest";
import { createStaff } from "../../drills/kiv/writing/staves";
import { RhythmInputHelper } from "../../music/input/RhythmInputHelper";
import { Bar } from "../../music/rhythm/Bar";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { Tuplet } from "../../music/rhythm/Tuplet";
import { loadEnglishTexts } from "../../training/editor/editorForTests";
import { SpokenRhythm } from "./SpokenRhythm";

beforeAll(loadEnglishTexts);

function createBlankBars(count: number) {
  const bars = Array.from({ length: count }, () => new Bar(TimeSignature.TS_2_4));
  for (const bar of bars) bar.clearAndFillWithBlanks();
  return createStaff(bars, false);
}

test("each key is answered with what stands before the cursor", () => {
  const input = new RhythmInputHelper();
  const staff = createBlankBars(2);
  input.setStaff(staff, true);
  const { rerender } = render(<SpokenRhythm staff={staff} input={input} />);
  const listen = () => screen.getAllByRole("status").map((region) => region.textContent);
  expect(listen()).toEqual(["2/4", ""]);

  const say = (press: () => void) => {
    act(press);
    return listen()[1];
  };
  const write = (noteValue: NoteValue) => say(() => input.onNoteValueInput(noteValue));
  expect([write(NoteValue.QUARTER), write(NoteValue.EIGHTH)]).toEqual(["quarter note", "eighth note"]);
  // The bar is full, and the cursor stands in the next one.
  expect(write(NoteValue.EIGHTH)).toBe("2 eighth notes");
  expect(say(() => input.onTieInput())).toBe("tie");
  expect(say(() => input.onTupletInput(Tuplet.EIGHTH_3_2, true))).toBe("triplet (eighth rest)");
  expect(say(() => input.moveCursorAtBeginningOfStaff())).toBe("2/4");
  expect(screen.getByText(/^Quarter note/).textContent).toBe(
    "Quarter note, 2 eighth notes, tie. Triplet (eighth rest, blank), blank.",
  );

  const next = createBlankBars(1);
  input.setStaff(next, true);
  rerender(<SpokenRhythm staff={next} input={input} />);
  expect(listen()).toEqual(["2/4", ""]);
});
