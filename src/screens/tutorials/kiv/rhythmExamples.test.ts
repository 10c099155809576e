/*
 * Holds the table of examples against the texts of the pages and the catalogue of drills, which
 * are written separately and have to agree. The examples are turned into staves once, and the
 * tests then compare keys, text lengths, note names, meters and counts. The count at the end of a
 * text is turned into times and matched with the times of the notes, so a change to a rhythm
 * usually needs a change to its text too.
 */
import { expect, test } from "vitest";
import british from "../../../../assets/texts/en-GB/wizards.kiv.json";
import american from "../../../../assets/texts/en/wizards.kiv.json";
import { AppId } from "../../../core/AppId";
import { WizardIds } from "../../../core/stores/WizardIds";
import { allClassicDrills } from "../../../drills/kiv_catalogue/catalogueForTests";
import { Bar } from "../../../music/rhythm/Bar";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { getFontSize } from "../layoutWizard";
import { createExampleStaff } from "./RhythmExample";
import { rhythmExamples } from "./rhythmExamples";

const texts: Record<string, string> = american.kiv;
/**
 * British texts replace the American ones of the same key, and the others stay. Replaced keys keep
 * their place, so both lists can be compared entry by entry.
 */
const britishTexts: Record<string, string> = { ...texts, ...british.kiv };
const examples = [...rhythmExamples].map(([key, example]) => ({ key, ...example, staff: createExampleStaff(example) }));

/** The last line of a text, where it counts the example: "1 (2)-and 3-la-li". */
const getCount = (text = "") => /<span class="count">(.*)<\/span>$/.exec(text)?.[1];

/** When the syllables outside of parentheses are said. Those of one beat share it equally. */
function getCountedNanos(count: string, staff: PositionedStaff): number[] {
  staff.setBeatDataTimecodes(0);
  // Empties the words in parentheses but keeps the hyphens, so that the places stay. "1 (2)-and"
  // becomes "1" and "-and", whose empty first half is skipped while "and" still falls at half of
  // the beat.
  const beats = count.replaceAll(/\((.*?)\)/g, (_, silent: string) => silent.replaceAll(/\w+/g, "")).split(/ \| | /);
  expect(beats).toHaveLength(staff.getBeatData()!.length);
  return staff.getBeatData()!.flatMap(({ timecode, duration }, beat) => {
    const syllables = beats[beat]!.split("-");
    return syllables.flatMap((syllable, place) => (syllable ? [timecode + (duration * place) / syllables.length] : []));
  });
}

test("every tutorial has its pages from 1 on, and no text or example is left over", () => {
  const pages = WizardIds.LIST[AppId.KIV].flatMap((id) => {
    const keys = [`${id}_1`];
    // Counts up until a number has no text. After a gap, the later texts count as left over and
    // fail the test.
    while (`${id}_${keys.length + 1}` in texts) keys.push(`${id}_${keys.length + 1}`);
    return keys;
  });
  const written = Object.keys(britishTexts).filter((key) => key !== "wizard_arcade_drill_1_title");
  expect(written.toSorted()).toEqual(pages.toSorted());
  // One way only: an example needs a page, but a page may do without an example.
  expect(pages).toEqual(expect.arrayContaining([...rhythmExamples.keys()]));
});

test("no text is so long that its font shrinks by more than a step", () => {
  const all = [...Object.values(texts), ...Object.values(british.kiv)];
  expect(all.filter((text) => getFontSize(text) < getFontSize("") - 2)).toEqual([]);
});

test("British readers get their own note names and the same counts", () => {
  // "Whole", "half" and "quarter" count as American only before "note" or "rest", as they are
  // common words too.
  const americanName = /(whole|half|quarter)[ -](note|rest)|eighth|sixteenth|thirty-second/i;
  expect(Object.values(britishTexts).filter((text) => americanName.test(text))).toEqual([]);
  expect(Object.values(britishTexts).map(getCount)).toEqual(Object.values(texts).map(getCount));
});

test.each(examples)("$key is made of full bars, in the meters of its drill", ({ key, staff, hidesMeter }) => {
  // The final underscore matters: without it, drill 3.2.1 would also claim the page 3_2_10_1.
  const { config } = allClassicDrills.find(({ name }) => key.startsWith(`wizard_drill_${name.replaceAll(".", "_")}_`))!;
  const meters = config.timeSignatures!.map(({ timeSignature }) => timeSignature);
  for (const bar of staff.getBars()) {
    // Reading refuses a bar that is not full.
    expect(Bar.fromJSON(JSON.stringify(bar)).equals(bar)).toBe(true);
    if (!hidesMeter) expect(meters).toContain(bar.timeSignature);
  }
});

test.each(examples.filter(({ key }) => getCount(texts[key])))(
  "$key is counted as it sounds",
  ({ key, sound, staff }) => {
    // Swung notes need three syllables to a beat, as two would put the second at half of it.
    const { timecodes } = staff.getElementTimecodes({ swing: sound === "swing", notesOnly: true });
    const withinHalfAMillisecond = (nanos: number) => expect.closeTo(nanos, -6);
    expect(timecodes).toEqual(getCountedNanos(getCount(texts[key])!, staff).map(withinHalfAMillisecond));
  },
);

// The equation belongs to the bar after the change, so the first bar has none.
test.each([
  { page: "1_3_1_1", bars: ["[(4/4), 60, [1/8,1/8B,1/2DB]]"], equations: [undefined] },
  {
    page: "1_10_3_2",
    bars: ["[4/4, 66, [1/2,1/4,1/4]]", "[2/2, 66, [1/4,1/4,1/2]]"],
    equations: [undefined, "1/4=1/2"],
  },
])("$page prints what it has to of its meters", ({ page, bars, equations }) => {
  const written = createExampleStaff(rhythmExamples.get(`wizard_drill_${page}`)!).getBars();
  expect(written.map(String)).toEqual(bars);
  expect(written.map((bar) => bar.mixedMeterHelper?.toString())).toEqual(equations);
});
