import { beforeAll, expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { NoteValuesOption } from "../../../core/choices/NoteValuesOption";
import { createChance } from "../../../core/utils/chance";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { getAvailableClefs, getAvailableKeySignatures, getPositions } from "../../../drills/custom/customReadingDrill";
import { findConfigError } from "../../../drills/yosk/configs/findConfigError";
import { getNoteReadingDrillConfig } from "../../../drills/yosk/configs/getNoteReadingDrillConfig";
import { customDrill } from "../../../drills/yosk/drillsForTests";
import { continueSeries, startSeries } from "../../../drills/yosk/noteSeries";
import { ClefPositions } from "../../../music/pitch/ClefPositions";
import { DrillOptions } from "../DrillOptions";
import {
  changeText,
  expectScoredAsShown,
  expectSoundDrill,
  expectWayBack,
  loadEnglishTexts,
  moveCommonSlider,
  passStep,
  pick,
  programWithStars,
} from "../editorForTests";
import { clefChoice, editorClefs, writeClefsWithNotes } from "./clefChoice";
import { createKeySignatureChoice, editorKeySignatures, toggleKeySignature } from "./keySignatureChoice";
import { chooseInRow, editorPositionRows, noteChoice, toggleAllNotes } from "./noteChoice";
import { applySweep, extendSweep, startSweep } from "./sweep";
import { createYoskOptionRules, getYoskOffers, type YoskOptionKey } from "./yoskOptions";

beforeAll(loadEnglishTexts);

const walksPerSeed = 60;
const notesPerDrill = 40;

/** A click, or a drag. */
function sweep<Item>(items: readonly Item[], selected: readonly Item[], chance: RandomInt): Item[] {
  const pressed = startSweep({ items, selected }, chance(items.length));
  return applySweep({ items, selected }, chance(3) === 0 ? extendSweep(pressed, chance(items.length)) : pressed);
}

function passEditor(drill: CustomDrill, isStored: boolean, chance: RandomInt): void {
  passStep(clefChoice, drill, chance, (clefs) =>
    chance(2) === 0 ? [pick(editorClefs, chance)] : sweep(editorClefs, clefs, chance),
  );
  const clefs = getAvailableClefs(drill);
  passStep(noteChoice, drill, chance, (notes) => {
    const [clef, row] = [pick(clefs, chance), pick(Object.values(editorPositionRows), chance)];
    if (chance(12) === 0) return toggleAllNotes(notes, clef);
    return chooseInRow(notes, clef, row, sweep(row, notes.get(clef)!, chance));
  });
  if (clefs.length === 1) {
    const click = (keys: readonly number[]) => toggleKeySignature(keys, pick(editorKeySignatures, chance));
    passStep(createKeySignatureChoice(isStored), drill, chance, click);
  }

  const offers = getYoskOffers(drill);
  const customProgram = chance(2) === 0 ? programWithStars : undefined;
  const options = new DrillOptions(drill, createYoskOptionRules, { customProgram });
  if (chance(8) === 0) options.reset();
  const move = () => {
    const key = pick(Object.keys(offers) as YoskOptionKey[], chance);
    if (!offers[key]) return moveCommonSlider(options, drill, chance);
    options.change(key, pick(offers[key].values, chance));
    return key;
  };
  for (let changes = chance(20); changes > 0; changes--) {
    if (chance(4) === 0) changeText(options, chance);
    else move();
  }
  expectWayBack(options, move, chance);
  options.apply();
  expectScoredAsShown(options.values, drill);
  options.remember();
}

function expectOnlyChosenNotes(drill: CustomDrill, chance: RandomInt): void {
  const string = drill.getString();
  const config = getNoteReadingDrillConfig(customDrill(string.replace(/^\d+\|/, "")));
  expect(findConfigError(config), string).toBeUndefined();
  const series = startSeries(config, chance);
  const length = Math.min(notesPerDrill, config.totalNumberOfQuestions || Infinity);
  const strangers = Array.from({ length }, (_, index) => {
    continueSeries(series, config, NoteValuesOption.RandomValues, chance);
    series.notes.moveCursorPositionToNextNote();
    return series.notes.getDrillNoteAt(index)!;
  }).filter(
    (note) =>
      !getPositions(drill, note.clef).includes(ClefPositions.getPositionOfNote(note.clef, note.note)) ||
      !getAvailableKeySignatures(drill).includes(note.keySignature),
  );
  expect(strangers, string).toEqual([]);
}

test.each([1, 2, 3])("whatever the editor lets through can be stored, described and played (seed %i)", (seed) => {
  const chance = createChance(seed);
  let drill = new CustomDrill(AppId.YOSK);
  for (let walk = 0; walk < walksPerSeed; walk++) {
    // Every other walk edits the drill of the one before, whose options may no longer fit.
    const isStored = walk % 2 === 1;
    if (!isStored) drill = new CustomDrill(AppId.YOSK);
    passEditor(drill, isStored, chance);
    const stored = expectSoundDrill(drill, createYoskOptionRules);
    expectOnlyChosenNotes(stored, chance);
    // Back on the first step saves without passing the others.
    if (writeClefsWithNotes(sweep(editorClefs, getAvailableClefs(stored), chance), stored)) {
      expectOnlyChosenNotes(stored, chance);
    }
  }
});
