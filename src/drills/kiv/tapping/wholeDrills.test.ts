/*
 * Plays whole imitation and reading drills against a simulated clock and sound, with a player that
 * taps the notes it hears. The classic ones must end with five stars in the store, and a reading
 * must also yield a carbon copy with the same staves. Arcade readings are tapped correctly for a
 * set number of staves and then left alone until they end.
 */
import { expect, test } from "vitest";
import { RhythmTrack } from "../../../audio/rhythm/RhythmTrack";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { createChance } from "../../../core/utils/chance";
import { ArcadeDrill } from "../../ArcadeDrill";
import { ClassicModeDrill } from "../../ClassicModeDrill";
import { CustomDrill } from "../../custom/CustomDrill";
import type { DrillContentProps } from "../../DrillProps";
import { isAReadingDrill } from "../../rhythm/rhythmDrillTypes";
import { arcadeDrills, classicDrills, customDrillOf, simulateClockAndSound } from "../rhythmDrillsForTests";
import { RhythmDrillStatus } from "../RhythmDrillStatus";
import { ImitationRun } from "./imitation/ImitationRun";
import { Player } from "./playerForTests";
import { ReadingRun } from "./reading/ReadingRun";

/**
 * A run turns to these two when it cannot go on, so a lost staff or sound fails the test at once.
 */
const screen = { updateUI() {}, leave: () => expect.fail("No staff"), restartDrill: () => expect.fail("No sound") };
const fiveStars = { stars: 5, maximumResponseTime: 0 };
const getStored = ({ app, level, chapter, drill }: (typeof classicDrills)[number]) =>
  new ClassicModeDrill(app, level, chapter, drill).getState();

simulateClockAndSound();

test.each(classicDrills.filter(({ drillType }) => drillType === KIVDrillType.RhythmImitation))(
  "imitation $drill of level $level, chapter $chapter can be tapped for five stars",
  async (props) => {
    const player = new Player();
    const run = new ImitationRun(props, screen, createChance(7));
    await player.open(run);
    while (!run.state.isOver()) {
      run.goOn();
      const startMs = player.listen();
      const staffMs = run.question!.staff.getDuration() / 1_000_000;
      // The answer is due one staff after the question: with a staff of 4000 ms, a note heard at
      // 1000 is tapped at 5000. The verdict is looked for at 8200, shortly after the answer has
      // ended.
      for (const noteMs of player.hear(RhythmTrack.Instrument)) run.tap(player.meet(noteMs + staffMs));
      player.waitUntil(startMs + 2 * staffMs + 200);
      expect(run.state.status, run.question!.staff.toString()).toBe(RhythmDrillStatus.Answered);
    }
    run.goOn();
    expect(getStored(props)).toMatchObject(fiveStars);
  },
);

/** Taps every note that is heard in so many staves, and then no more until the run is over. */
async function read(props: DrillContentProps, numberOfStaves = Infinity): Promise<ReadingRun> {
  const player = new Player();
  const run = new ReadingRun(props, screen, createChance(7));
  await player.open(run);
  run.begin();
  player.listen();
  const tapped = [0, 0];
  // Staves are queued while the run goes on, so the notes are fetched second by second. Waiting
  // for Finished also covers the pause before an arcade drill shows its results.
  for (let secondMs = performance.now(); run.state.status !== RhythmDrillStatus.Finished; secondMs += 1000) {
    const notes = [RhythmTrack.Instrument, RhythmTrack.SecondaryInstrument].flatMap((track, voice) => {
      const due = player.hear(track, tapped[voice]).filter((noteMs) => noteMs < secondMs + 1000);
      tapped[voice]! += due.length;
      return due.map((noteMs) => ({ noteMs, voice }));
    });
    // The clock only moves forward, so the notes of both voices are met in one order of time: 100
    // and 600 in one, 300 in the other become 100, 300, 600.
    for (const { noteMs, voice } of notes.toSorted((one, other) => one.noteMs - other.noteMs)) {
      const tapNanos = player.meet(noteMs);
      if (run.currentStaffNumber <= numberOfStaves) run.tap(tapNanos, voice);
    }
    player.waitUntil(secondMs + 1000);
  }
  return run;
}

test.each(classicDrills.filter(({ drillType }) => isAReadingDrill(drillType)))(
  "reading $drill of level $level, chapter $chapter can be tapped for five stars, and its carbon copy asks the same",
  async (props) => {
    const run = await read(props);
    expect(getStored(props)).toMatchObject(fiveStars);

    const quickCustomDrill = new CustomDrill(props.app, run.carbonCopyCustomDrill!.getString());
    const copy = new ReadingRun({ ...customDrillOf(props.drillType, []), quickCustomDrill }, screen);
    // Nothing is played here: without a limit, the stream makes staves up to its own length.
    copy.stream.generateUpTo(Infinity);
    expect(copy.stream.staves.map(String)).toEqual(run.stream.staves.map(String));
  },
);

test.each(arcadeDrills.filter(({ drillType }) => isAReadingDrill(drillType)))(
  "arcade reading $drill can be tapped through all its stages, and ends with the third wrong staff",
  async (props) => {
    const elements = [...new ReadingRun(props, screen).state.config.rhythmElements!.values()].flat();
    // If the last element starts at question 40, 70 staves are tapped, and the three untapped ones
    // after them make 73 questions.
    const staves = Math.max(...elements.map(({ startingQuestion }) => startingQuestion)) + 30;
    const run = await read(props, staves);
    expect(run.state.stats).toMatchObject({ numberOfQuestions: staves + 3, numberOfCorrectQuestions: staves });
    expect(ArcadeDrill.getScore(props.app, props.drill)).toBeGreaterThanOrEqual(100 * staves);
    expect(run.carbonCopyCustomDrill).toBeUndefined();
  },
);
