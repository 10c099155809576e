// @vitest-environment jsdom
import { fireEvent, render } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import { Chord } from "../../../music/pitch/Chord";
import { ChordWheel } from "./ChordWheel";

const draw = (numberOfChords: number, inversions: number) => {
  const chords = Array.from({ length: numberOfChords }, (_, type) => new Chord(type));
  const answer = vi.fn<(answer: string) => void>();
  const { container } = render(
    <ChordWheel
      chords={chords}
      inversions={inversions}
      onChordClick={(chord) => answer(chord.toString())}
      onInversionClick={(inversion) => answer(`inversion ${inversion}`)}
      tint="red"
      theme={ThemeMode.Light}
    />,
  );
  return { answer, smallWheel: [...container.querySelectorAll(".WheelButton--smallWheel button")] };
};

test.each([
  { chords: 12, inversions: 0, onSmallWheel: 0 },
  { chords: 13, inversions: 0, onSmallWheel: 4, first: "°7" },
  { chords: 18, inversions: 0, onSmallWheel: 6, first: "7b5" },
  { chords: 12, inversions: 3, onSmallWheel: 4, first: "inversion 0" },
])("$chords chords and $inversions inversions leave $onSmallWheel for the small wheel", (drill) => {
  const { answer, smallWheel } = draw(drill.chords, drill.inversions);
  expect(smallWheel).toHaveLength(drill.onSmallWheel);
  if (smallWheel[0]) fireEvent.click(smallWheel[0]);
  expect(answer.mock.lastCall?.[0]).toBe(drill.first);
});

test.each([
  { key: "1", answer: "M" },
  { key: "0", answer: "°7" },
  { key: "3", altKey: true, answer: "7b5" },
  // There is no fourteenth.
  { key: "4", altKey: true, answer: undefined },
  { key: "2", ctrlKey: true, answer: "inversion 2" },
  { key: "3", ctrlKey: true, answer: undefined },
])("of 13 chords and their positions, $key names $answer", ({ answer: expected, ...press }) => {
  const { answer } = draw(13, 2);
  fireEvent.keyDown(document.body, press);
  expect(answer.mock.lastCall?.[0]).toBe(expected);
});
