/*
 * Tests what an ExamplePlayer hands to the audio engine: the root of the notes, their spacing,
 * legato, and how often the random instrument changes. The engine is a stub whose last call is
 * read back as note names. Each call of listen makes a new player, since the player itself
 * remembers the root and the last example.
 */
import { afterEach, expect, test, vi } from "vitest";
import { RandomSoundBankHelper } from "../../../audio/RandomSoundBankHelper";
import { AppId } from "../../../core/AppId";
import { ClassicSoundBank, randomSoundBankOncePerDrill } from "../../../core/ClassicSoundBank";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import type { Note } from "../../../music/pitch/Note";
import { readNotes } from "../../../music/pitch/notesForTests";
import { ExamplePlayer } from "./ExamplePlayer";
import { getExampleNotes } from "./getExampleNotes";

const fifth = "interval|4|0";
const seventh = "chord|5|1";

/**
 * An example without notes does not reach the engine, so play then still returns the values of the
 * call before. Count the calls in such a case.
 */
function listen() {
  const playNotes = vi.fn<(notes: readonly Note[], spacingMs: number, isLegato?: boolean) => never>();
  const player = new ExamplePlayer();
  const engine = { playNotes, getZAVCurrentSoundBankNotesFadeOutTime: () => 150 };
  const play = (example: string) => {
    player.play(example, engine);
    const [notes = [], spacingMs, isLegato] = playNotes.mock.lastCall ?? [];
    return { names: notes.map((note) => note.getName()), spacingMs, isLegato };
  };
  return { play, playNotes };
}

// Also takes the spy off the sound bank helper, so that each case below counts its changes from
// zero.
afterEach(() => vi.restoreAllMocks());

test("different examples are compared on one root, and the same one again moves to another", () => {
  const { play } = listen();
  for (let round = 0; round < 40; round++) {
    const [root] = play(fifth).names;
    // The added field makes it another example, so the root stays.
    expect(play(`${fifth}|harmonic`).names[0]).toBe(root);
    // In this position the root is the fourth and highest note of the seventh chord.
    const [, , , top] = play(seventh).names;
    expect(top).toBe(root);
    expect(play(seventh).names[3]).not.toBe(root);
  }
});

test("a chord is broken, a scale is sung up to the octave, and two notes can sound together", () => {
  const { play, playNotes } = listen();
  expect(play("chord|0")).toMatchObject({ spacingMs: 435, isLegato: false });
  expect(play(`${fifth}|harmonic`)).toMatchObject({ spacingMs: 0 });
  const { names, isLegato } = play("scale|4");
  // A scale of five notes and its octave: six names, the last like the first.
  expect([names.length, names[5], isLegato]).toEqual([6, names[0], true]);
  play("symphony|5");
  // The unknown kind has no notes, so the count stays at the three calls before it.
  expect(playNotes).toHaveBeenCalledTimes(3);
});

test("a falling interval starts from the root too", () => {
  const names = getExampleNotes(`${fifth}|falling`, readNotes("F4")[0]!).map(String);
  expect(names).toEqual(readNotes("F4 Bb3").map(String));
});

test.each([
  { frequency: 1, changes: 6 },
  { frequency: 2, changes: 3 },
  { frequency: randomSoundBankOncePerDrill, changes: 1 },
])("with a new instrument every $frequency roots, six roots are heard on $changes", ({ frequency, changes }) => {
  const app = AppId.ZAV;
  // The settings store is shared by the cases, so each one sets both values itself.
  SettingsStore.dispatch({
    type: "SetValues",
    payload: [
      { app, key: "soundBank", value: ClassicSoundBank.Random },
      { app, key: "randomSoundBankFrequency", value: frequency },
    ],
  });
  const change = vi.spyOn(RandomSoundBankHelper, "setNextRandomSoundBank").mockImplementation(() => {});
  const { play } = listen();
  // Repeating one example draws a new root each time, and the first play draws one too: six plays,
  // six roots.
  for (let root = 0; root < 6; root++) play(fifth);
  expect(change).toHaveBeenCalledTimes(changes);
});
