import { expect, test, vi } from "vitest";
import { createChance } from "../../../core/utils/chance";
import { ArcadeDrill } from "../../../drills/ArcadeDrill";
import { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { DictationRun } from "../../../drills/kiv/dictation/DictationRun";
import { arcadeDrills, classicDrills, simulateClockAndSound } from "../../../drills/kiv/rhythmDrillsForTests";
import { RhythmDrillStatus } from "../../../drills/kiv/RhythmDrillStatus";
import { isADictationDrill } from "../../../drills/rhythm/rhythmDrillTypes";
import { getRhythmInputWheelLayout } from "../../../frame/rhythmInput/getRhythmInputWheelLayout";
import { getOfferedButtons, rhythmWheelElements } from "../../../frame/rhythmInput/rhythmWheelElements";
import type { SimpleElement } from "../../../music/input/layoutSimpleElement";
import { RhythmWheelSymbol } from "../../../music/input/RhythmWheelSymbol";
import { Fraction } from "../../../music/rhythm/Fraction";
import { NoteLength } from "../../../music/rhythm/NoteLength";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { Tie } from "../../../music/rhythm/Tie";
import { Tuplet } from "../../../music/rhythm/Tuplet";

simulateClockAndSound();

async function openRun(props: DrillContentProps): Promise<DictationRun> {
  const run = new DictationRun(props, { updateUI() {}, leave: () => expect.fail("No staff") }, createChance(7));
  run.open();
  await vi.waitUntil(() => run.state.sound.isReady);
  return run;
}

function goOn(run: DictationRun): void {
  vi.advanceTimersByTime(1000);
  run.goOn();
}

/** Asks for the next question and writes it down, with nothing but the arrow keys and the buttons of the drill's wheel. */
function answerFaultlessly(run: DictationRun): void {
  goOn(run);
  const { input } = run;
  const { questionStaff, userStaff } = run.question!;
  const offered = [...getOfferedButtons(getRhythmInputWheelLayout(run.state.config))].map(
    (id) => rhythmWheelElements[id],
  );
  const press = (button: SimpleElement, enter: () => boolean) => {
    if (!offered.includes(button) || !enter()) {
      expect.fail(`${button.toString()} of ${questionStaff.toString()} cannot be entered on ${userStaff.toString()}`);
    }
  };

  for (const voice of run.state.isTwoVoice ? [0, 1] : [0]) {
    const bars = questionStaff.getBarsOfStaff(voice);
    // A tie over a bar line stands on both sides of it, and is entered once.
    for (const item of bars.flatMap((bar) => bar.elements.slice(0, bar.isEndingWithATie() ? -1 : undefined))) {
      if (item instanceof Tie) {
        press(item, () => input.onTieInput());
      } else if (item instanceof Tuplet) {
        // A ratio and a note open the tuplet with that note, which is then written over.
        press(Tuplet.get(NoteLength.Quarter, item.firstNumber, item.secondNumber)!, () => true);
        press(item.noteValue, () => input.onTupletInput(item, false));
        input.onMovementInput("left");
      } else if (item instanceof NoteValue) {
        const plain = NoteValue.get(new Fraction(1, item.value), item.type);
        press(plain, () => input.onNoteValueInput(plain));
        if (item.isDotted()) press(RhythmWheelSymbol.Dot, () => input.onDotInput());
        if (item.isDoubleDotted()) press(RhythmWheelSymbol.DoubleDot, () => input.onDoubleDotInput());
      }
    }
    input.onMovementInput("down");
    for (let step = 0; step < 20; step++) input.onMovementInput("left");
  }
  goOn(run);
  expect(run.question!.correct, `${userStaff.toString()} for ${questionStaff.toString()}`).toBe(true);
}

test.each(classicDrills.filter(({ drillType }) => isADictationDrill(drillType)))(
  "dictation $drill of level $level, chapter $chapter can be written down for five stars",
  async (props) => {
    const run = await openRun(props);
    while (!run.state.isOver()) answerFaultlessly(run);
    expect(new ClassicModeDrill(props.app, props.level, props.chapter, props.drill).getState().stars).toBe(5);
    goOn(run);
    expect(run.state.status).toBe(RhythmDrillStatus.Finished);
  },
);

test.each(arcadeDrills.filter(({ drillType }) => isADictationDrill(drillType)))(
  "arcade dictation $drill can be written down through all its stages, and ends with the third time-out",
  async (props) => {
    const run = await openRun(props);
    const elements = [...run.state.config.rhythmElements!.values()].flat();
    const questions = Math.max(...elements.map(({ startingQuestion }) => startingQuestion)) + 100;
    for (let question = 1; question <= questions; question++) answerFaultlessly(run);

    for (let wrong = 0; wrong < 3; wrong++) {
      expect(run.state.isOver()).toBe(false);
      goOn(run);
      vi.advanceTimersByTime(run.countdown!.durationMs - 1);
      expect(run.isInAQuestion()).toBe(true);
      vi.advanceTimersByTime(1);
      expect(run.question).toMatchObject({ correct: false, isAnArcadeTimeout: true });
    }
    expect(ArcadeDrill.getScore(props.app, props.drill)).toBeGreaterThanOrEqual(100 * questions);
  },
);
