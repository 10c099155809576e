/*
 * Checks the times that `timePhrase` gives a phrase of three notes, for different modes and with
 * and without sustain. Each result is written as one line of text, which shows overlaps and gaps
 * at once.
 */
import { expect, test } from "vitest";
import { readNotes } from "../../music/pitch/notesForTests";
import { timePhrase } from "./Phrase";
import { PlayMode } from "./PlayMode";

/** "C3 0-400" sounds from 0 to 400 ms, "E3 100-" to its own end. */
test.each([
  { speed: 100, mode: PlayMode.Melodic, sustains: true, heard: "C3 0-, E3 100-, G3 200-" },
  { speed: 100, mode: PlayMode.Melodic, sustains: false, heard: "C3 0-100, E3 100-200, G3 200-" },
  { speed: 0, mode: PlayMode.MelodicThenHarmonic, sustains: false, heard: "C3 0-, E3 0-, G3 0-" },
  {
    speed: 100,
    mode: PlayMode.MelodicThenHarmonic,
    sustains: true,
    heard: "C3 0-500, E3 100-500, G3 200-500, C3 500-, E3 500-, G3 500-",
  },
  {
    speed: 100,
    mode: PlayMode.MelodicThenHarmonic,
    sustains: false,
    heard: "C3 0-100, E3 100-200, G3 200-500, C3 500-, E3 500-, G3 500-",
  },
  {
    speed: 100,
    mode: PlayMode.HarmonicThenMelodic,
    sustains: true,
    heard: "C3 0-400, E3 0-400, G3 0-400, C3 400-, E3 500-, G3 600-",
  },
  {
    speed: 100,
    mode: PlayMode.HarmonicThenMelodic,
    sustains: false,
    heard: "C3 0-400, E3 0-400, G3 0-400, C3 400-500, E3 500-600, G3 600-",
  },
])("at $speed ms in mode $mode, sustained: $sustains", ({ speed, mode, sustains, heard }) => {
  // With three notes at 100 ms the closing chord comes at 100 * (3 + 2) = 500, so an unsustained
  // G3 from 200 still lasts 300. A chord that comes first takes 4 * 100 = 400.
  const notes = timePhrase({ notes: readNotes("C3 E3 G3"), speed, mode }, sustains);
  // An absent duration leaves the end blank, which keeps a note that rings out apart from one with
  // a set end.
  const describe = ({ note, startMs, durationMs }: (typeof notes)[number]) =>
    `${note.toString()} ${startMs}-${durationMs === undefined ? "" : startMs + durationMs}`;
  expect(notes.map(describe).join(", ")).toBe(heard);
});
