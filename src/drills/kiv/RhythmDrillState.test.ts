import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { Log } from "../../core/errors/Log";
import { KIVDrillType } from "../../core/KIVDrillType";
import { setSnackbarProvider } from "../../core/snacks";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { parseItems } from "../../music/rhythm/rhythmNotation";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { CustomDrill } from "../custom/CustomDrill";
import { QuickCustomDrillsHelper } from "../custom/QuickCustomDrillsHelper";
import type { DrillContentProps } from "../DrillProps";
import { customDrillOf, simulateClockAndSound } from "./rhythmDrillsForTests";
import { RhythmDrillState } from "./RhythmDrillState";
import { RhythmDrillStatus } from "./RhythmDrillStatus";

const { RhythmImitation, RhythmReading, RhythmDictations, TwoVoiceRhythmDictations } = KIVDrillType;
const store = getAppDataStore(AppId.KIV);
let snacks: string[];

simulateClockAndSound();
beforeEach(() => {
  snacks = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close() {} });
  for (const level of ["I", "E"] as const) vi.spyOn(Log, level).mockImplementation(() => {});
});
afterEach(() => store.dispatch({ type: "ClearAllData" }));

function open(props: DrillContentProps) {
  const leave = vi.fn<() => void>();
  const state = new RhythmDrillState(props, { updateUI() {}, leave });
  state.open();
  return { state, leave };
}

test("a chosen tempo lasts beyond the run until it is reset, and only changes are announced", () => {
  const props = customDrillOf(RhythmImitation, ["1"]);
  const { state: first } = open(props);
  first.changeTempo(60);
  expect(snacks).toEqual([]);
  first.changeTempo(90);
  first.changeTempo(90);
  const { state: second } = open(props);
  expect(second.getStaff(1, undefined)!.getBar(0, 0).tempo).toBe(90);
  second.changeTempo(second.tempo.defaultTempo);
  expect(snacks).toEqual(["custom_tempo_set", "custom_tempo_set", "tempo_reset"]);
  expect(store.getState().overriddenTempos).toEqual({});
});

test("a tempo that is chosen for a custom drill is for that drill alone, until the editor gives it another", () => {
  const drill = customDrillOf(RhythmImitation, ["1"]);
  open(drill).state.changeTempo(90);
  const getTempo = (props: DrillContentProps) => open(props).state.config.tempo;
  expect(getTempo({ ...drill, quickCustomDrillUid: "another" })).toBe(60);
  expect(getTempo(customDrillOf(RhythmImitation, ["1"], { tempo: 70 }))).toBe(70);
  expect(getTempo(drill)).toBe(90);
});

test("a dictation that has begun changes its tempo with the next question", () => {
  const { state } = open(customDrillOf(RhythmDictations, ["1"]));
  state.status = RhythmDrillStatus.WaitingForAnswer;
  state.changeTempo(90);
  expect(snacks).toEqual(["tempo_changed_on_next_question"]);
});

test("a result is stored once, and the drill keeps its own tempo", () => {
  const save = vi.spyOn(QuickCustomDrillsHelper, "change").mockResolvedValue();
  const props = customDrillOf(RhythmImitation, ["1"]);
  const { state } = open(props);
  state.changeTempo(150);
  Object.assign(state.stats, { numberOfQuestions: 4, numberOfCorrectQuestions: 4 });
  state.storeResult();
  state.finishDrill();
  expect(save).toHaveBeenCalledOnce();
  expect(state.outcome).toMatchObject({ highScore: true, equalScore: false });
  expect(state.stats.minimumResponseTime).toBe(0);
  expect(props.quickCustomDrill.getDrillConfig().tempo).toBe(60);
});

test("the values of a foreign drill are brought into range for the run, not in the drill", () => {
  const wild = {
    tempo: 0,
    numberOfQuestions: 1,
    maxNumberOfNotes: 1e6,
    maxNumberOfBarsPerQuestion: -3,
    timeLimit: 0.5,
  };
  const props = customDrillOf(RhythmReading, ["1"], { ...wild, minNumberOfBarsPerTimeSignature: 9 });
  expect(open(props).state.config).toMatchObject({
    tempo: 30,
    numberOfQuestions: 4,
    maxNumberOfNotes: 16,
    maxNumberOfBarsPerQuestion: 1,
    maxNumberOfBarsPerTimeSignature: 9,
    timeLimit: 50,
  });
  expect(props.quickCustomDrill.getDrillConfig()).toMatchObject(wild);
  expect(open(customDrillOf(RhythmReading, ["1"], { numberOfQuestions: 0 })).state.config.numberOfQuestions).toBe(0);
});

function drillWithElement(element: string) {
  const props = customDrillOf(RhythmDictations, []);
  const config = props.quickCustomDrill.getDrillConfig();
  config.addTimeSignature(TimeSignature.TS_4_4);
  config.addRhythmElement(TimeSignature.TS_4_4, new RhythmElement(...parseItems(element)), 1);
  return props;
}

test.each<[string, DrillContentProps]>([
  [
    "a damaged text",
    { ...customDrillOf(RhythmDictations, []), quickCustomDrill: new CustomDrill(AppId.KIV, "22|drillConfig=?") },
  ],
  ["a bar that is not full", customDrillOf(RhythmDictations, ["2 4"])],
  ["a missing second voice", customDrillOf(TwoVoiceRhythmDictations, ["1"])],
  ["a rhythm that fills no bar", drillWithElement("2.")],
  ["two ties in a row", drillWithElement("4 ~ ~ 4")],
])("a drill with %s says so and leads back, once", (_, props) => {
  const { state, leave } = open(props);
  expect(state.getStaff(2, state.getStaff(1, undefined))).toBeUndefined();
  expect(snacks).toEqual(["error_custom_drill_config"]);
  expect(leave).toHaveBeenCalledOnce();
});

test.each<[string, DrillContentProps, string[]]>([
  ["fewer questions than it asks", customDrillOf(RhythmDictations, ["1", "2 2"]), ["1/1", "1/2,1/2", "1/1"]],
  ["only one possible rhythm", drillWithElement("4"), Array.from({ length: 3 }, () => "1/4,1/4,1/4,1/4")],
])("a drill with %s asks the same again", (_, props, questions) => {
  const { state, leave } = open(props);
  const staves = questions.map((_question, index) => state.getStaff(index + 1, undefined)!);
  expect(staves.map((staff) => staff.getBar(0, 0).elements.join())).toEqual(questions);
  expect(leave).not.toHaveBeenCalled();
});
