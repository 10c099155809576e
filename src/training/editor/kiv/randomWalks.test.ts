import { beforeAll, expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { createChance } from "../../../core/utils/chance";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { getRhythmDrillConfig } from "../../../drills/kiv/getRhythmDrillConfig";
import { classicDrills } from "../../../drills/kiv/rhythmDrillsForTests";
import { DrillStaffGenerator } from "../../../drills/rhythm/generator/DrillStaffGenerator";
import { InputWheelType } from "../../../drills/rhythm/InputWheelType";
import { RhythmRules } from "../../../drills/rhythm/RhythmRules";
import type { RhythmInputHelper } from "../../../music/input/RhythmInputHelper";
import { Bar } from "../../../music/rhythm/Bar";
import { type AskForMeter, getEquation, shouldAskForAMixedMeter } from "../../../music/rhythm/meterChanges";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { NoteValueType } from "../../../music/rhythm/NoteValueType";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { DrillOptions } from "../DrillOptions";
import {
  changeText,
  expectScoredAsShown,
  expectSoundDrill,
  expectWayBack,
  loadEnglishTexts,
  moveCommonSlider,
  pick,
  programWithStars,
} from "../editorForTests";
import { FixedQuestionEdit } from "./FixedQuestionEdit";
import { FixedQuestions } from "./FixedQuestions";
import { createKivOptionRules, kivSliderRanges, type KivSliderKey } from "./kivOptions";
import { write } from "./rhythmEditorForTests";
import { RhythmElementEdit } from "./RhythmElementEdit";
import { checkRhythmElements, RhythmElementPage } from "./RhythmElementPage";
import { kivDrillTypes, startRhythmDrill } from "./startRhythmDrill";
import { editorTimeSignatures, timeSignatureChoice, toggleTimeSignature } from "./timeSignatureChoice";

const walksPerType = 40;
const mostQuestions = 10;

const { EqualNoteDurations, EqualBeats, Random } = MixedMetersType;
const buttons = "1 2 2. 4 4 4 4. 4.. 8 8 8 8. 16 16 32 2r 4r 8r 16r ~ 3:2/8 3:2/4 5:4/16 2:3/8 < > ^ v".split(" ");

beforeAll(loadEnglishTexts);

function repeat(times: number, action: () => void): void {
  for (let count = 0; count < times; count++) action();
}

function scribble(input: RhythmInputHelper, presses: number, chance: RandomInt): void {
  repeat(presses, () => write(input, pick(buttons, chance)));
}

function passTimeSignatures(drill: CustomDrill, chance: RandomInt): void {
  let selection = timeSignatureChoice.read(drill, drill);
  const toggle = () => (selection = toggleTimeSignature(selection, pick(editorTimeSignatures, chance)));
  repeat(chance(3), toggle);
  while (timeSignatureChoice.findProblem(selection, drill)) toggle();
  timeSignatureChoice.apply(selection, drill);
}

function passRhythmElements(drill: CustomDrill, chance: RandomInt): void {
  const config = drill.getDrillConfig();
  for (const { timeSignature } of config.timeSignatures!) {
    const page = new RhythmElementPage(timeSignature, config);
    const act = () => {
      const element = page.elements[chance(4 * page.elements.length + 1)];
      const action = element ? pick(["delete", "weigh", "demand", "write"], chance) : "write";
      if (action === "delete") page.remove(element!);
      else if (action === "weigh") element!.weight = chance(17);
      else if (action === "demand") element!.mandatory = !element!.mandatory;
      else {
        const edit = new RhythmElementEdit(page, element);
        scribble(edit.input, pick([1, 1, 2, 4], chance), chance);
        edit.finish();
      }
    };
    repeat(chance(20), act);
    while (checkRhythmElements(timeSignature, page.elements)) act();
    page.apply(config);
  }
}

/** Chance alone hardly ever completes a bar: every blank is written over with a note as long as it is. */
function fillBlanks({ staff, input }: FixedQuestionEdit): void {
  for (const voice of staff.isTwoStaffSystem() ? [0, 1] : [0]) {
    input.moveCursorAtBeginningOfStaff();
    input.onMovementInput(voice === 0 ? "up" : "down");
    for (const item of staff.getBarsOfStaff(voice).flatMap((bar) => bar.elements)) {
      if (!(item instanceof NoteValue)) continue;
      if (item.isBlank()) input.onNoteValueInput(NoteValue.get(item.fraction, NoteValueType.Note));
      else input.onMovementInput("right");
    }
  }
}

function passFixedQuestions(drill: CustomDrill, chance: RandomInt): void {
  const list = new FixedQuestions(drill);
  const askForMeter: AskForMeter = (previous, onChosen) => {
    const meter = pick(list.timeSignatures, chance);
    const link = shouldAskForAMixedMeter(previous, meter)
      ? pick([undefined, EqualNoteDurations, EqualBeats] as const, chance)
      : undefined;
    onChosen(meter, link && getEquation(link, previous!.timeSignature, meter));
  };
  const writeQuestion = (edit: FixedQuestionEdit) => {
    scribble(edit.input, chance(14), chance);
    fillBlanks(edit);
    edit.finish();
  };
  repeat(chance(7), () => {
    const index = chance(2 * list.questions.length + 1);
    const question = list.questions[index];
    if (!question) FixedQuestionEdit.begin(list, askForMeter, writeQuestion);
    else if (chance(3) === 0) list.remove(question);
    else if (chance(2) === 0) list.move(index, chance(list.questions.length));
    else writeQuestion(FixedQuestionEdit.of(question, list, askForMeter));
  });
  list.apply(drill.getDrillConfig());
}

function passOptions(drill: CustomDrill, chance: RandomInt): void {
  const customProgram = chance(2) === 0 ? programWithStars : undefined;
  const options = new DrillOptions(drill, createKivOptionRules, { customProgram });
  const slide = () => {
    if (chance(3) === 0) return moveCommonSlider(options, drill, chance);
    const key = pick(Object.keys(kivSliderRanges) as KivSliderKey[], chance);
    const min = key === "maxTempo" ? options.values.tempo : kivSliderRanges[key].min;
    options.change(key, min + chance(kivSliderRanges[key].max - min + 1));
    return key;
  };
  const actions = [
    slide,
    slide,
    () =>
      options.change(
        pick(["falloutNote", "swingEighths", "allowRestsAtTheEndOfBeats"] as const, chance),
        chance(2) === 0,
      ),
    () => options.change("rules", pick([RhythmRules.Simple, RhythmRules.Advanced], chance)),
    () => options.change("inputWheelType", pick([InputWheelType.Dynamic, InputWheelType.Full], chance)),
    () => options.change("mixedMetersType", pick([EqualNoteDurations, EqualBeats, Random], chance)),
    () => changeText(options, chance),
    () => options.reset(),
  ];
  repeat(chance(10), () => pick(actions, chance)());
  expectWayBack(options, slide, chance);
  options.apply();
  expectScoredAsShown(options.values, drill);
}

function play(quickCustomDrill: CustomDrill, chance: RandomInt): void {
  const type = quickCustomDrill.type as KIVDrillType;
  const saved = { quickCustomDrillUid: "uid", isUnsavedQuickCustomDrill: false };
  const props = { app: AppId.KIV, type: DrillMode.QuickCustomDrill, quickCustomDrill, ...saved } as const;
  const config = getRhythmDrillConfig(props, chance)!;
  const description = quickCustomDrill.getDrillConfig().toString();
  expect(config, description).toBeDefined();
  let staff: PositionedStaff | undefined;
  for (let question = 1; question <= Math.min(config.numberOfQuestions, mostQuestions); question++) {
    staff = DrillStaffGenerator.getStaff({
      ...{ type, config, question, previousStaff: staff, random: chance },
      isLastQuestion: question === config.numberOfQuestions,
      barsWithSameTimeSignature: 1,
    })!;
    expect(staff, description).toBeDefined();
    if (!config.isFixed(question)) {
      expect(staff.getMinNumberOfNonSilentNoteValuesPerStaff(), description).toBeGreaterThan(0);
    }
    expect(staff.getMaxNumberOfNoteValuesPerStaff(), description).toBeLessThanOrEqual(
      config.getRealMaxNumberOfNotes(type),
    );
    // Reading a bar back fails unless it is exactly full.
    for (const bar of staff.getBars()) Bar.fromJSON(JSON.stringify(bar));
    expect(staff.getNumberOfTypedNoteValues(NoteValueType.Blank)).toBe(0);
  }
}

const starts = kivDrillTypes.flatMap((type) =>
  ["nothing", "a model"].map((start) => ({ type, name: KIVDrillType[type], start })),
);

test.each(starts)(
  "whatever the editor lets through as $name from $start can be stored and described, and is played",
  ({ type, start }) => {
    const chance = createChance(type);
    const models = classicDrills.filter(({ drillType }) => drillType === type);
    for (let walk = 0; walk < walksPerType; walk++) {
      const drill = startRhythmDrill(type, start === "nothing" ? undefined : pick(models, chance));
      for (const pass of [passTimeSignatures, passRhythmElements, passFixedQuestions, passOptions]) pass(drill, chance);
      const stored = expectSoundDrill(drill, createKivOptionRules);
      expect(stored.getDrillConfig().equals(drill.getDrillConfig())).toBe(true);
      play(stored, chance);
    }
  },
);
