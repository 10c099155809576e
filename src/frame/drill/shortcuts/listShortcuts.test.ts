/*
 * Checks the assembled list of shortcuts as plain text. Most cases go through read, which turns
 * every group into one string, so an expected array shows both the groups and their order.
 * Expected labels are mostly the text keys themselves, capitalized for music items, and so do not
 * depend on the wording of a language.
 */
import { expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { NoteNaming } from "../../../core/choices/NoteNaming";
import { TwoVoiceLayout } from "../../../core/choices/TwoVoiceLayout";
import { Chord } from "../../../music/pitch/Chord";
import { ChordType } from "../../../music/pitch/ChordType";
import { Interval } from "../../../music/pitch/Interval";
import { KeyMode } from "../../../music/pitch/KeyMode";
import { listShortcuts, type DrillShortcuts } from "./listShortcuts";

/** The groups of the list without the button to start and without the restart, as "label: keys". */
function read(shortcuts: Partial<DrillShortcuts>): string[] {
  // The spread comes last, so a case can bring back the next button or the restart by setting its
  // flag to false.
  const list = listShortcuts({ app: AppId.ZAV, noNextButton: true, isNotADrill: true, ...shortcuts });
  return list.map((group) => group.map(({ label, keys }) => `${label}: ${keys.join(" ")}`).join(", "));
}

const triads = [ChordType.Major, ChordType.Minor].map((type) => new Chord(type));
/**
 * Thirteen intervals, one more than are listed singly.
 */
const intervals = "m2 M2 m3 M3 P4 A4 d5 P5 m6 M6 m7 M7 P8";

// An empty list is expected for the first case because listShortcuts drops empty groups.
test.each([
  { what: "nothing to press", shortcuts: {}, list: [] },
  {
    what: "a drill",
    shortcuts: { noNextButton: false, isNotADrill: false, replay: true },
    list: ["drill_button_replay: R, drill_button_next / drill_button_start: SPACE ENTER", "restart_drill: Ctrl + R"],
  },
  {
    what: "two voices",
    shortcuts: {
      rhythmTapInput: true,
      twoVoiceRhythmTapInput: true,
      twoVoiceLayout: TwoVoiceLayout.topRight_bottomLeft,
    },
    list: ["drill_tap_first_voice: ENTER, drill_tap_second_voice: SPACE"],
  },
  {
    what: "German notes",
    shortcuts: { app: AppId.YOSK, notes: true, noteNames: NoteNaming.GermanFull, alterationModifier: false },
    list: ["C: C, D: D, E: E, F: F, G: G, A: A, H: H"],
  },
  {
    what: "altered German notes",
    shortcuts: { app: AppId.YOSK, notes: true, noteNames: NoteNaming.GermanFull, alterationModifier: true },
    list: [expect.any(String), expect.stringMatching(/: Shift \+ C Shift \+ D …, B: B$/)],
  },
  {
    what: "a few intervals",
    shortcuts: { intervals: Interval.parseList("m2 P5 d5") },
    list: [
      expect.stringMatching(/second_minor.*: Alt \+ 2, .*fifth_perfect.*: 5, .*fifth_diminished.*: Ctrl \+ Alt \+ 5$/),
    ],
  },
  {
    what: "one chord with inversions",
    shortcuts: { chords: triads.slice(1), withInversions: true },
    list: ["Inversions: 0 1 …"],
  },
  {
    what: "two chords with inversions",
    shortcuts: { chords: triads, withInversions: true },
    list: ["Chords: 1 2 …, Inversions: Ctrl + 0 Ctrl + 1 …"],
  },
  {
    what: "the degrees of a minor key",
    shortcuts: { keyMode: KeyMode.Minor, fourNoteChords: false },
    list: [
      'Im: 1, II°: 2, III: 3, IVm: 4, Vm: Alt + 5, V: 5, VI: 6, <span class="accidental">b</span>VII: Alt + 7, VII°: 7',
    ],
  },
])("the keys of $what", ({ shortcuts, list }) => {
  // toEqual honours matchers inside the array, so a case can pin down only part of a group.
  expect(read(shortcuts)).toEqual(list);
});

test("long lists are told by examples", () => {
  // Called without read, so the next button is present as group 0 and the intervals are group 1.
  // Four is the number of example lines.
  expect(listShortcuts({ app: AppId.ZAV, intervals: Interval.parseList(intervals) })[1]).toHaveLength(4);
  // Through read there is no button group, so the wheel comes first. No drillConfig is given,
  // which means the full wheel, long enough to shorten both tuplets and rests.
  const wheel = read({ app: AppId.KIV, rhythmInput: true })[0];
  // A string given to toMatch is sought as a literal part, so the plus signs and dots need no
  // escaping.
  expect(wheel).toMatch(
    "Note_value_1_32: 3, Rest_plural: Alt + 1 Alt + 2 …, Tuplet_plural: Ctrl + 2 Ctrl + 3 …, Dot: .",
  );
});
