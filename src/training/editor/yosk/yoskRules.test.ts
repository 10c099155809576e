/*
 * Checks the rules behind the steps of the editor: clefs, notes, key signatures and options.
 * Drills are written as property strings, passed through a rule's read, findProblem or apply, and
 * compared as strings again, so the order of the properties counts as well. A second drill stands
 * for what the user chose last, which fills in what the drill itself leaves open.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { getLastCustomDrill } from "../../../drills/custom/lastCustomDrill";
import { Clef } from "../../../music/pitch/Clef";
import { rememberChoices } from "../editorMemory";
import { clefChoice, writeClefsWithNotes } from "./clefChoice";
import { createKeySignatureChoice, toggleKeySignature } from "./keySignatureChoice";
import { chooseInRow, editorPositionRows, noteChoice, toggleAllNotes } from "./noteChoice";
import { createYoskOptionRules, getYoskOffers, noValue } from "./yoskOptions";

const { TrebleClef, BassClef, AltoClef } = Clef;

// In the strings the treble clef is 2, the bass clef 4 and the alto clef 8.
const drillOf = (properties = "") => new CustomDrill(AppId.YOSK, properties ? `31|${properties}` : "31");
/**
 * Cuts off the leading "31|" that drillOf puts in front, so that expectations hold the properties
 * alone.
 */
const propertiesOf = (drill: CustomDrill) => drill.getString().slice(3);

// Remembered choices outlive a single test. The first clef test expects the treble clef, which
// holds only while nothing has been remembered.
beforeEach(() => getAppDataStore(AppId.YOSK).dispatch({ type: "ResetCustomDrills" }));

describe("clefs", () => {
  test("the first drill starts with the treble clef, later ones with what was left, even if that is nothing", () => {
    const drill = drillOf();
    // The last drill is fetched at each call, so every read sees what rememberChoices has just
    // stored.
    const read = (from = drill) => clefChoice.read(from, getLastCustomDrill(drill.app, drill.type));
    expect(read()).toEqual([TrebleClef]);
    // Remembering an empty list differs from remembering nothing: the read below gives no clef
    // instead of falling back to the treble clef.
    rememberChoices(drill, (remembered) => clefChoice.apply([], remembered));
    expect(read()).toEqual([]);
    expect(clefChoice.findProblem(read(), drill)?.key).toBe("custom_drill_no_clef_selected");
    rememberChoices(drill, (remembered) => clefChoice.apply([BassClef], remembered));
    expect(read()).toEqual([BassClef]);
    // The drill's own clefs win over the remembered bass clef. The 1 is dropped because it is no
    // clef on offer, and 8,2 comes back in the fixed order, treble before alto.
    expect(read(drillOf("clefs=8,1,2"))).toEqual([TrebleClef, AltoClef]);
  });

  const stored = "clefs=2|notePositions_2=0,1|keySignatures=1";
  const oneNoteEach = "clefs=2,4|notePositions_2=0|notePositions_4=2";

  // Adding a clef keeps the treble notes but drops the key signatures. Changing to another single
  // clef does the reverse: the notes of the treble clef go and the key signature stays.
  test.each([
    { clefs: [TrebleClef, BassClef], after: "clefs=2,4|notePositions_2=0,1" },
    { clefs: [BassClef], after: "clefs=4|keySignatures=1" },
  ])("going on with $clefs leaves $after", ({ clefs, after }) => {
    const drill = drillOf(stored);
    clefChoice.apply(clefs, drill);
    expect(propertiesOf(drill)).toBe(after);
  });

  // The focus is a position in the treble clef, so it goes when that clef does.
  test.each([
    { clefs: [TrebleClef], focus: [1] },
    { clefs: [BassClef], focus: undefined },
  ])("the focus of a treble drill is $focus after going on with $clefs", ({ clefs, focus }) => {
    const drill = drillOf(`${stored}|focusOn=1`);
    clefChoice.apply(clefs, drill);
    expect(drill.getPropertyArray("focusOn")).toEqual(focus);
  });

  // A clef without notes is left out of what is saved: the bass clef in the first case, the alto
  // clef in the last. If fewer than two notes would remain, as with the bass clef's single note in
  // the third case, the result is false and the drill keeps its old string.
  test.each([
    { before: stored, clefs: [TrebleClef, BassClef], isSaved: true, after: stored },
    { before: stored, clefs: [BassClef], isSaved: false, after: stored },
    { before: oneNoteEach, clefs: [BassClef], isSaved: false, after: oneNoteEach },
    {
      before: "clefs=2,4|notePositions_2=0,1|notePositions_4=2,3",
      clefs: [BassClef, AltoClef],
      isSaved: true,
      after: "clefs=4|notePositions_4=2,3",
    },
  ])("going back with $clefs saves no clef without notes, and no single note", ({ before, clefs, isSaved, after }) => {
    const drill = drillOf(before);
    expect(writeClefsWithNotes(clefs, drill)).toBe(isSaved);
    expect(propertiesOf(drill)).toBe(after);
  });
});

describe("notes", () => {
  const { low, middle, high } = editorPositionRows;
  const read = (drill: string, remembered = "") => noteChoice.read(drillOf(drill), drillOf(remembered));

  test("each clef has its own notes, or else the remembered ones", () => {
    // The treble clef has notes of its own, so the remembered 7 is ignored; they are sorted, and
    // 40 is dropped as out of range. The bass clef takes the remembered 5, and the alto clef, with
    // neither, still gets an entry, though an empty one.
    const notes = read("clefs=2,4,8|notePositions_2=3,1,40", "notePositions_2=7|notePositions_4=5");
    expect([...notes.values()]).toEqual([[1, 3], [5], []]);
  });

  test("a row changes its own notes alone, and all are stored from low to high", () => {
    const drill = drillOf("clefs=2,4|notePositions_2=5|notePositions_4=5");
    let notes = noteChoice.read(drill, drillOf());
    // The rows are filled in the order high, low, middle to show that storing sorts them. Choosing
    // 2 in the middle row replaces the treble 5, while the same position in the bass clef stays.
    notes = chooseInRow(notes, TrebleClef, high, [10]);
    notes = chooseInRow(notes, TrebleClef, low, [-1]);
    noteChoice.apply(chooseInRow(notes, TrebleClef, middle, [2]), drill);
    expect(propertiesOf(drill)).toBe("clefs=2,4|notePositions_2=-1,2,10|notePositions_4=5");
  });

  test("a clef selects all its notes and then none, which the drill does not take over", () => {
    const drill = drillOf("clefs=2,4|notePositions_2=5");
    // A partly selected clef, here with position 5 alone, is filled up first; only a full one is
    // emptied by the next toggle.
    const all = toggleAllNotes(noteChoice.read(drill, drillOf()), TrebleClef);
    expect(all.get(TrebleClef)).toHaveLength(29);
    const none = toggleAllNotes(all, TrebleClef);
    expect(none.get(TrebleClef)).toEqual([]);
    // Applying an empty list leaves the stored notes as they were, so the drill still has its 5.
    noteChoice.apply(none, drill);
    expect(drill.getPropertyArray("notePositions_2")).toEqual([5]);
  });

  // The total is checked before the clefs: one note in two clefs is too few altogether, two notes
  // in one of them leave the other empty, and one note in each is enough.
  test.each([
    { drill: "clefs=2|notePositions_2=0", warning: "custom_drill_not_enough_notes_selected" },
    { drill: "clefs=2,4|notePositions_2=0", warning: "custom_drill_not_enough_notes_selected" },
    { drill: "clefs=2,4|notePositions_2=0,1", warning: "custom_drill_not_enough_notes_per_clef_selected" },
    { drill: "clefs=2,4|notePositions_2=0|notePositions_4=0", warning: undefined },
  ])("$drill meets the warning $warning", ({ drill, warning }) => {
    expect(noteChoice.findProblem(read(drill), drillOf(drill))?.key).toBe(warning);
  });
});

describe("key signatures", () => {
  // Keys are kept by their number of accidentals, whatever the order of the clicks, and flats come
  // before sharps where the numbers are equal: -2, -6, 6. A second click on a key removes it, and
  // a third puts it back in its place.
  test.each([
    { clicks: [2, -1, 1], keys: [-1, 1, 2] },
    { clicks: [-6, 6, -2], keys: [-2, -6, 6] },
    { clicks: [1, 2, 3, 2], keys: [1, 3] },
    { clicks: [1, 2, 3, 2, 2], keys: [1, 2, 3] },
  ])("clicking $clicks gives $keys", ({ clicks, keys }) => {
    expect(clicks.reduce(toggleKeySignature, [])).toEqual(keys);
  });

  // A new drill without key signatures takes the remembered ones. In an existing drill their
  // absence is itself a choice, so nothing is filled in.
  test.each([
    { drill: "clefs=2", isExisting: false, keys: [3] },
    { drill: "clefs=2", isExisting: true, keys: [] },
    { drill: "clefs=2|keySignatures=1", isExisting: false, keys: [1] },
  ])("after a drill in A major, $drill (existing: $isExisting) starts with $keys", ({ drill, isExisting, keys }) => {
    expect(createKeySignatureChoice(isExisting).read(drillOf(drill), drillOf("keySignatures=3"))).toEqual(keys);
  });
});

describe("options", () => {
  const threeNotes = "clefs=2|notePositions_2=0,1,2";
  const twoClefs = "clefs=2,4|notePositions_2=0,1,2|notePositions_4=0";
  const lowBass = "clefs=4|notePositions_4=-10,0";
  const lowAndHigh = "clefs=2,4|notePositions_2=18|notePositions_4=-10";

  function open(properties: string, remembered = "") {
    const drill = drillOf(properties);
    // The offers are worked out here from the clefs, notes and keys that the drill has at this
    // moment; changing those later would not change the rules.
    const rules = createYoskOptionRules(drill);
    return { drill, rules, values: rules.read(drillOf(remembered)) };
  }

  test.each([
    { drill: threeNotes, added: "startsWithAFixedClef=1" },
    {
      drill: twoClefs,
      added:
        "startsWithAFixedClef=0|firstClef=-123|minimumNumberOfNotesBeforeAClefChange=4|maximumNumberOfNotesBeforeAClefChange=6",
    },
    { drill: `${threeNotes}|keySignatures=1`, added: "startsWithAFixedClef=1|startsWithAFixedKeySignature=1" },
    {
      drill: `${threeNotes}|keySignatures=1,2`,
      added:
        "startsWithAFixedClef=1|startsWithAFixedKeySignature=1|firstKeySignature=-456|minimumNumberOfNotesBeforeAKeySignatureChange=4|maximumNumberOfNotesBeforeAKeySignatureChange=6",
    },
  ])("$drill gets the usual values of what applies to it", ({ drill: properties, added }) => {
    const { drill, rules, values } = open(properties);
    // apply writes in the order of the offers, which fixes the order in the string. Focus and
    // interval limit are absent because their usual value deletes the property. With keys,
    // startsWithAFixedClef is not offered but is still written as 1.
    rules.apply(values, drill);
    expect(propertiesOf(drill)).toBe(`${properties}|${added}|percentageOfForcedSeconds=0`);
  });

  test.each([
    { drill: "clefs=2|notePositions_2=0,1", key: "focusOn", offered: undefined },
    { drill: threeNotes, key: "focusOn", offered: [noValue, 0, 1, 2] },
    { drill: "clefs=2|notePositions_2=0,1,2,3,4,5,6,7,8,9,10", key: "focusOn", offered: undefined },
    { drill: twoClefs, key: "focusOn", offered: undefined },
    { drill: `${threeNotes}|keySignatures=1`, key: "startsWithAFixedClef", offered: undefined },
    { drill: lowBass, key: "lowNotesAndAudio", offered: [1, 2, 3, 4] },
    { drill: lowAndHigh, key: "lowNotesAndAudio", offered: [1, 3, 4] },
    // C2, which G flat major lowers.
    { drill: "clefs=8|notePositions_8=-10,0|keySignatures=-5", key: "lowNotesAndAudio", offered: undefined },
    { drill: "clefs=8|notePositions_8=-10,0|keySignatures=-1,-6", key: "lowNotesAndAudio", offered: [1, 2, 3, 4] },
  ] as const)("$drill offers $offered for $key", ({ drill, key, offered }) => {
    // An option that does not apply is false, which becomes undefined here. For the focus that
    // happens with two notes, with eleven, and with more than one clef.
    expect((getYoskOffers(drillOf(drill))[key] || undefined)?.values).toEqual(offered);
  });

  test.each([
    { drill: threeNotes, remembered: "focusOn=0|maxIntervalNumber=2", values: { focusOn: 0, maxIntervalNumber: 2 } },
    { drill: "clefs=2|notePositions_2=-2,-1,0|focusOn=-1", remembered: "focusOn=0", values: { focusOn: -1 } },
    { drill: `${twoClefs}|firstClef=-123`, remembered: "firstClef=4", values: { firstClef: -123 } },
    { drill: lowBass, values: { lowNotesAndAudio: 2 } },
    // What the drill does not have cannot stay chosen.
    { drill: threeNotes, remembered: "focusOn=7", values: { focusOn: noValue } },
    { drill: `${twoClefs}|firstClef=8`, values: { firstClef: -123 } },
    { drill: `${threeNotes}|keySignatures=1,2|firstKeySignature=-1`, values: { firstKeySignature: -456 } },
    { drill: lowAndHigh, remembered: "lowNotesAndAudio=2", values: { lowNotesAndAudio: 1 } },
  ])("$drill after $remembered opens with $values", ({ drill, remembered, values }) => {
    // The drill's own value comes first, then the remembered one, then the usual one, and a value
    // not on offer gives way to the usual one. For low notes that is 2 where it is offered, as for
    // lowBass, and otherwise 1.
    expect(open(drill, remembered).values).toMatchObject(values);
  });

  test.each([
    { drill: twoClefs, change: "Clef" },
    { drill: `${threeNotes}|keySignatures=1,2`, change: "KeySignature" },
  ] as const)("the fewest and the most notes before a $change change push each other", ({ drill, change }) => {
    const { rules, values } = open(drill);
    const minimum = `minimumNumberOfNotesBeforeA${change}Change` as const;
    const maximum = `maximumNumberOfNotesBeforeA${change}Change` as const;
    const set = (key: typeof minimum | typeof maximum, value: number) => {
      values[key] = value;
      rules.constrain(values, key);
      return [values[minimum], values[maximum]];
    };
    // The three steps build on each other, since values is changed in place. From 4,6 a minimum of
    // 5 fits; a minimum of 10 lifts the maximum to 10; a maximum of 2 then pulls the minimum down
    // to 2.
    expect([set(minimum, 5), set(minimum, 10), set(maximum, 2)].join(" ")).toBe("5,6 10,10 2,2");
  });

  test.each([
    { why: "a reset", drill: threeNotes },
    { why: "too few notes for a focus", drill: "clefs=2|notePositions_2=0,1" },
  ])("focus and limit leave the drill after $why", ({ drill: properties }) => {
    const { drill, rules } = open(`${properties}|focusOn=0|maxIntervalNumber=2`);
    // With three notes the default focus is noValue, which deletes the property. With two it is
    // null, which apply has to turn into noValue first, or the old focusOn=0 would stay in the
    // drill.
    rules.apply(rules.getDefaults(), drill);
    expect(drill.getString()).not.toMatch(/focusOn|maxIntervalNumber/);
  });
});
