/*
 * Plays reading drills under fake timers and checks which inputs a run takes, how it counts and
 * scores them, and when it ends. sitDown supplies a run with helpers: read gives the note to
 * answer, wait lets time pass, and answer gives a number of answers through an Input. An Input
 * turns the asked note into one way of playing and passes on whether the run took it. Sound goes
 * into a list that the tests compare with what was read, and the stored profile is reset before
 * each test.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { NoteInputStyle } from "../../core/choices/NoteInputStyle";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { Alteration } from "../../music/pitch/Alteration";
import { Clef } from "../../music/pitch/Clef";
import { NoteName } from "../../music/pitch/NoteName";
import { ClassicModeDrill } from "../ClassicModeDrill";
import { getNumberOfChapters, getNumberOfDrills } from "../classicNumbering";
import { getStars } from "../progress/classicProgress";
import { arcadeDrill, classicDrill, customDrill } from "./drillsForTests";
import { NoteReadingDrillStatus } from "./NoteReadingDrillStatus";
import { frameMs, sitDown, type Input, type Settings } from "./playerForTests";
import { ReadingSound } from "./ReadingSound";

const app = AppId.YOSK;
const { WaitingForAnswer, AboutToBeFinished, Finished } = NoteReadingDrillStatus;

/**
 * Names of the notes that the run wanted to sound, oldest first.
 */
let heard: string[];

beforeEach(() => {
  vi.useFakeTimers();
  // The pictures of achievements.
  vi.stubGlobal("fetch", async () => new Response(""));
  // Every answer writes the whole profile, which would grow with every drill.
  getAppDataStore(app).dispatch({ type: "Reset", payload: { deleteProgression: true } });
  heard = [];
  // Replaced on the prototype, because a run makes its own ReadingSound in its constructor.
  vi.spyOn(ReadingSound.prototype, "open").mockImplementation(() => {});
  vi.spyOn(ReadingSound.prototype, "play").mockImplementation((note) => void heard.push(note.toString()));
});
afterEach(() => vi.useRealTimers());

/** The piano's keys from C to B, black ones by the white one to their left. */
const pianoKeys = "C C# D D# E F F# G G# A A# B".split(" ").map((name) => ({
  letter: NoteName[name.charAt(0) as keyof typeof NoteName],
  alteration: name.endsWith("#") ? Alteration.Sharp : Alteration.Natural,
}));

/**
 * Gives the letter alone and leaves the sign to the run. If the run offers another sign than the
 * note has, nothing is pressed and the answer is false.
 */
const onWheel: Input = (run, note) => {
  if (note.getAlteration() === Alteration.Natural) return run.onNoteInput(note.getNote());
  // One can only press what the wheel shows.
  return run.getAlterationType() === note.getAlteration() && run.onAlteredNoteInput(note.getNote());
};
/**
 * Passes `exact` because a piano is set for this player: without it, B flat would be judged as the
 * black key to the right of B.
 */
const byLetter: Input = (run, note) =>
  note.getAlteration() ? run.onAlteredNoteInput(note.getNote(), true) : run.onNoteInput(note.getNote());
/**
 * Finds the key by its number from 0 for C to 11 for B. A B flat has number 10, so it is struck as
 * the black key to the right of A.
 */
const onPiano: Input = (run, note) => {
  const { letter, alteration } = pianoKeys[note.getNumber()]!;
  return alteration ? run.onAlteredNoteInput(letter) : run.onNoteInput(letter);
};
/**
 * Presses the key that lies `soundsLower` semitones below the note. With 9, C4 gives 48 - 9 = 39,
 * which is D sharp in octave 3.
 */
const onInstrument =
  (soundsLower: number): Input =>
  (run, note) => {
    // Must not fall below 0, as a negative remainder finds no key.
    const pitch = 12 * note.getSoundingOctave() + note.getNumber() - soundsLower;
    return run.onMIDINoteInput({ ...pianoKeys[pitch % 12]!, octave: Math.floor(pitch / 12) });
  };
/**
 * Names the next letter, with 7 going round to 1, so it never hits the letter that was asked.
 */
const wrongly: Input = (run, note) => run.onNoteInput((note.getNote() % 7) + 1);

/**
 * Counts from 1, as levels, chapters and drills do: 3 gives 1, 2, 3.
 */
const count = (length: number) => Array.from({ length }, (_, index) => index + 1);

describe("every classic drill can be won", () => {
  const { Keyboard, KeyboardPure } = NoteInputStyle;
  // Five of them, so that each meets all kinds of drills, which come in fours, nines and sixteens.
  const players: readonly (readonly [Input, Settings])[] = [
    [onWheel, {}],
    [onPiano, { noteInputStyle: KeyboardPure }],
    [byLetter, { noteInputStyle: Keyboard, animatedSheetMusic: false }],
    [onInstrument(0), { checkMIDIOctaves: true }],
    [onInstrument(9), { checkMIDIOctaves: true, controllerTransposition: 9 }],
  ];
  const chapters = count(3).flatMap((level) =>
    count(getNumberOfChapters(app, level)).map((chapter) => ({ level, chapter })),
  );

  test.each(chapters)("chapter $level, $chapter", ({ level, chapter }) => {
    for (const drill of count(getNumberOfDrills(app, level, chapter))) {
      const place = `${level}.${chapter}.${drill}`;
      const { number } = new ClassicModeDrill(app, level, chapter, drill);
      // Neighbouring drills get different players: 1.1.1 has the sum 3 and goes to the
      // untransposed instrument, 1.1.2 to the transposed one.
      const [input, settings] = players[(level + chapter + drill) % players.length]!;
      const { run, answer } = sitDown(classicDrill(place), settings, number);
      // The drills of a chapter share one test, so the list has to be emptied for each.
      heard = [];
      const read = answer(input, run.config.totalNumberOfQuestions);
      // No waiting is needed, since the run keeps its result with the last answer and not when the
      // results are shown.
      expect(getStars(app, number), place).toBe(5);
      expect(heard, place).toEqual(read);
    }
  });
});

describe("answers", () => {
  // The 500 ms before the first note must not show up in the average of 700. The second response,
  // 12 seconds long, is recorded as 10.
  test("nothing is taken before the first note is shown, and its time begins only then", () => {
    const { run, wait, answer } = sitDown(classicDrill("1.3.3"));
    wait(500);
    expect(run.onNoteInput(NoteName.C)).toBe(false);
    answer(onWheel, 1, 700);
    expect(run.stats).toMatchObject({ numberOfQuestions: 1, averageResponseTime: 700 });
    answer(onWheel, 1, 12_000);
    expect(run.stats.maximumResponseTime).toBe(10_000);
  });

  // The run is left after four answers, so this also shows that nothing here depends on finishing
  // a drill. The wrong answer comes last and sets the row back to 0.
  test("they add up to the achievements, and the drill is remembered as the last one", () => {
    const before = getAppDataStore(app).getState().questionsAnsweredCorrectly;
    const { run, answer } = sitDown(classicDrill("1.1.2"));
    answer(onWheel, 3);
    answer(wrongly);
    run.close();
    expect(getAppDataStore(app).getState()).toMatchObject({
      lastDrill: 10_102,
      questionsAnsweredCorrectly: before + 3,
      questionsAnsweredCorrectlyInARow: 0,
    });
  });

  // The clock stands still within a chord, so its second and third key fall within the 50 ms after
  // the first. Two frames have to last at least 50 ms, or the second chord would be refused.
  test("of keys struck together one is an answer, and a key that was brushed with them answers no further note", () => {
    const { run, read, wait } = sitDown(classicDrill("1.1.9"));
    const note = read();
    wait(1000);
    for (let chord = 0; chord < 2; chord++) {
      expect([0, 4, 7].map((lower) => onInstrument(lower)(run, note))).toEqual([true, false, false]);
      wait(frameMs);
      expect([onInstrument(2), onPiano, onWheel].map((input) => input(run, note))).toEqual([false, false, false]);
      wait(frameMs);
    }
  });

  // The calls are one frame apart, but the hand came down 125 ms apart, and only the latter is
  // held against the 50 ms. Whether C is right does not matter: a wrong answer is taken too.
  test("two notes played in time both count, even when a busy page hears of them one right after the other", () => {
    const { run, read, wait } = sitDown(classicDrill("1.1.9"));
    read();
    wait(1000);
    for (const timeNanos of [0, 125_000_000]) {
      expect(run.onNoteInput(NoteName.C, Alteration.Natural, timeNanos)).toBe(true);
      wait(frameMs);
    }
  });

  // The clef changes after each note, so G4, F3, G4 and F3 are asked. The wrong fourth answer is
  // counted for F3 but not heard. The sort order follows the list of clefs, which names the bass
  // clef first.
  test("they are counted by clef and note, and a wrong one is silent", () => {
    const everyNote = "minimumNumberOfNotesBeforeAClefChange=1|maximumNumberOfNotesBeforeAClefChange=1";
    const { run, answer } = sitDown(
      customDrill(`clefs=4,2|firstClef=2|notePositions_2=2|notePositions_4=6|${everyNote}`),
    );
    answer(onWheel, 3);
    answer(wrongly);
    expect(heard).toEqual(["G4", "F3", "G4"]);
    expect(run.items).toMatchObject({
      [Clef.BassClef]: { sortOrder: 0, right: 1, wrong: 1, notes: { F3: { right: 1, wrong: 1 } } },
      [Clef.TrebleClef]: { sortOrder: 1, right: 2, wrong: 0, notes: { G4: { right: 2, wrong: 0 } } },
    });
  });

  // The note is read before the run is closed, so that the refusal comes from closing and not from
  // a note that has yet to appear.
  test("a run that was left takes none", () => {
    const { run, read } = sitDown(classicDrill("1.1.1"));
    const note = read();
    run.close();
    expect(onInstrument(0)(run, note)).toBe(false);
  });
});

describe("the end", () => {
  const short = "clefs=2|notePositions_2=0,1,2|questions=8";

  // The eighth answer is wrong and still ends the drill. The results come at 1475 + 25 = 1500 ms,
  // and the key pressed in between changes no count.
  test("the results follow the last answer after a moment", () => {
    const { run, answer, wait } = sitDown(customDrill(short));
    answer(onWheel, 7);
    answer(wrongly);
    expect(run.onNoteInput(NoteName.C)).toBe(false);
    wait(1475);
    expect([run.status, run.stats.numberOfCorrectQuestions]).toEqual([AboutToBeFinished, 7]);
    wait(25);
    expect(run.status).toBe(Finished);
  });

  test("they can be asked for at once, but not before", () => {
    const { run, answer } = sitDown(customDrill(short));
    answer(onWheel, 7);
    expect(run.finishDrill()).toBe(false);
    answer(onWheel);
    expect([run.finishDrill(), run.status]).toEqual([true, Finished]);
  });
});

describe("arcade drills", () => {
  // The 2 + 110 + 1 answers make 113, and the score is 100 times that. So many notes also lead
  // past the end of the lists: at note 112 the difficulty allows 27 notes, while there are 15
  // positions.
  test.each(count(19))("%i goes on until the third wrong answer", (drill) => {
    const { run, answer } = sitDown(arcadeDrill(drill), {}, drill);
    answer(wrongly, 2);
    answer(onWheel, 110);
    expect(run.status).toBe(WaitingForAnswer);
    answer(wrongly);
    expect(getAppDataStore(app).getState().arcadeModeState.drills[drill]?.score).toBe(11_300);
  });

  // The countdown starts only once the staff has come to rest, hence the loop. The first note has
  // 4000 ms. A timeout does not set the time of the last answer, so it is not the 50 ms rule that
  // refuses the key after 475 ms. Two more timeouts then end the run.
  test("the time runs out while the staff waits, and the next note is held back for half a second", () => {
    const { run, wait } = sitDown(arcadeDrill(1));
    while (!run.countdown.isRunning()) wait(frameMs);
    wait(3975);
    expect(run.stats.numberOfQuestions).toBe(0);
    wait(25);
    expect(run.stats).toMatchObject({ numberOfQuestions: 1, numberOfCorrectQuestions: 0 });
    wait(475);
    expect(run.onNoteInput(NoteName.C)).toBe(false);
    wait(20_000);
    expect([run.status, run.stats.numberOfQuestions]).toEqual([Finished, 3]);
  });

  // The wait of 3000 ms goes beyond the first note's 4000 but stays within the 3983 of the second,
  // so a further question would mean that the first countdown had gone on.
  test("an answer stops the countdown, and so does leaving", () => {
    const { run, wait, answer } = sitDown(arcadeDrill(1));
    while (!run.countdown.isRunning()) wait(frameMs);
    answer(onWheel, 1, 3800);
    wait(3000);
    run.close();
    wait(20_000);
    expect(run.stats).toMatchObject({ numberOfQuestions: 1, numberOfCorrectQuestions: 1 });
  });
});

describe("custom drills that ask for the impossible", () => {
  // A single note that must repeat, a clef with one note, notes too far apart for the widest step,
  // distant key signatures, and doubled entries with a position far off the staff: the run has to
  // bend the wish and still ask.
  test.each([
    "clefs=2|notePositions_2=4",
    "clefs=2,4|notePositions_2=4|notePositions_4=0,1,2|minimumNumberOfNotesBeforeAClefChange=1",
    "clefs=2|notePositions_2=-10,4,18|maxIntervalNumber=2|percentageOfForcedSeconds=100",
    "clefs=4|notePositions_4=-4|keySignatures=-7,0,7|minimumNumberOfNotesBeforeAKeySignatureChange=9",
    "clefs=2,2|notePositions_2=0,1,500|keySignatures=3,3",
  ])("%s is played as well as it can be", (properties) => {
    const { run, answer } = sitDown(customDrill(properties));
    answer(onWheel, 40);
    expect([run.status, run.stats.numberOfCorrectQuestions]).toEqual([WaitingForAnswer, 40]);
  });

  // The first names no clef, and the second has no notes for clef 4.
  test.each([
    { properties: "questions=8" },
    { properties: "clefs=2,4|notePositions_2=0,1" },
    { properties: "clefs=2,4|notePositions_2=0|notePositions_4=0|keySignatures=0,1" },
    { properties: "clefs=2,4|notePositions_2=0|notePositions_4=0|keySignatures=1" },
  ])("$properties is refused", ({ properties }) => {
    // Has to be in place before the run is opened, which is when the error is reported.
    const onError = vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
    const { screen, read } = sitDown(customDrill(properties));
    // A run with a configuration error never gets to a question, however many frames pass, so
    // there is nothing to read.
    expect(read).toThrow("No note comes");
    expect(onError).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ fatal: false }));
    expect(screen.leave).toHaveBeenCalledOnce();
  });
});
