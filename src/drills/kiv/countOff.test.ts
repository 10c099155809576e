/*
 * Checks `addCountOff` on a real session: which beats are counted, when each falls, how long it
 * all lasts and how many clicks reach the track. Every meter runs at tempo 60.
 */
import { expect, test } from "vitest";
import { getRhythmAudioEngine } from "../../audio/getRhythmAudioEngine";
import { RhythmTrack } from "../../audio/rhythm/RhythmTrack";
import { Bar } from "../../music/rhythm/Bar";
import { parseTimeSignature } from "../../music/rhythm/rhythmNotation";
import { addCountOff } from "./countOff";
import { simulateClockAndSound } from "./rhythmDrillsForTests";

simulateClockAndSound();

// In the 7/8 case an eighth lasts a second. Beat 1 is skipped, beats 2 and 3 keep their numbers,
// and times start anew: 0, then 2, with 2 + 3 = 5 seconds in all.
test.each([
  { meter: "4/4", isAbbreviated: false, secondsByNumber: { 1: 0, 2: 1, 3: 2, 4: 3 }, seconds: 4 },
  { meter: "4/4", isAbbreviated: true, secondsByNumber: { 3: 0, 4: 1 }, seconds: 2 },
  { meter: "2/4", isAbbreviated: true, secondsByNumber: { 1: 0, 2: 1 }, seconds: 2 },
  { meter: "7/8 (2+2+3)", isAbbreviated: true, secondsByNumber: { 2: 0, 3: 2 }, seconds: 5 },
])("$meter at 60 is counted $secondsByNumber", ({ meter, isAbbreviated, secondsByNumber, seconds }) => {
  const engine = getRhythmAudioEngine();
  const session = engine.getNewAudioSession();
  const { beats, durationNanos } = addCountOff(engine, session, new Bar(parseTimeSignature(meter), 60), isAbbreviated);
  expect(Object.fromEntries(beats.map(({ number, onsetNanos }) => [number, onsetNanos / 1e9]))).toEqual(
    secondsByNumber,
  );
  expect(durationNanos / 1e9).toBe(seconds);
  expect(session.getTrack(RhythmTrack.CountOff)!.getItems()).toHaveLength(beats.length);
});
