import { expect, test } from "vitest";
import { parseBars, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { createStaff } from "../writing/staves";
import { withVoices } from "./secondVoice";

const parse = (bars: string, meter = "2/4") => parseBars(bars, parseTimeSignature(meter));

test.each([
  { meanwhile: "nothing is written", first: "4 4 | 4b 4b", voices: ["4 4 | 4b 4b", "8 4. | 2 ~"] },
  { meanwhile: "the blank end of the first is dropped", first: "2", voices: ["2 | 4b 4b", "8 4. | 2 ~"] },
  { meanwhile: "the first grows", first: "2 | 2 | 2", voices: ["2 | 2 | 2", "8 4. | 2 | 4b 4b"] },
  { meanwhile: "the meter changes", meter: "3/4", first: "2.", voices: ["2.", "4b 4b 4b"] },
])("a second voice that is switched off and on again is as it was when $meanwhile", ({ meter, first, voices }) => {
  const [upper, lower] = [parse("4 4 | 4b 4b"), parse("8 4. | 2 ~")];
  const alone = withVoices(createStaff([upper[0]!, lower[0]!, upper[1]!, lower[1]!], true), false);
  expect(alone.getBars()).toEqual(upper);
  alone.setBars(parse(first, meter));
  const together = withVoices(alone, true);
  const items = [0, 1].map((voice) => together.getBarsOfStaff(voice).map((bar) => bar.elements));
  expect(items).toEqual(voices.map((bars) => parse(bars, meter).map((bar) => bar.elements)));
});
