/*
 * Random clicks and slider moves take new ZAV drills through the editor, and every drill that
 * comes out has to be storable and playable. Each walk first passes the choosers, which put the
 * musical items into the drill, then the options, which read that drill and write their values
 * back. The result is checked, and the drill that the check returns is played by the rules of its
 * type. One source of chance is handed down through all these steps, and the drill object carries
 * the state from one to the next.
 */
import { beforeAll, expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { createChance } from "../../../core/utils/chance";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { chordDegreeRecognition } from "../../../drills/zav/chords/chordDegreeRecognition";
import { chordRecognition } from "../../../drills/zav/chords/chordRecognition";
import { chordSpelling } from "../../../drills/zav/chords/chordSpelling";
import { chordSpellingRecognition } from "../../../drills/zav/chords/chordSpellingRecognition";
import { intervalRecognition } from "../../../drills/zav/intervals/intervalRecognition";
import { intervalSpelling } from "../../../drills/zav/intervals/intervalSpelling";
import { intervalSpellingRecognition } from "../../../drills/zav/intervals/intervalSpellingRecognition";
import { melodicDictation } from "../../../drills/zav/scales/melodicDictation";
import { scaleRecognition } from "../../../drills/zav/scales/scaleRecognition";
import { scaleSpelling } from "../../../drills/zav/scales/scaleSpelling";
import { scaleSpellingRecognition } from "../../../drills/zav/scales/scaleSpellingRecognition";
import { getTestConfigs } from "../../../drills/zav/configsForTests";
import type { ZAVDrillConfig } from "../../../drills/zav/ZAVDrillConfig";
import type { ZAVDrillRules } from "../../../drills/zav/ZAVDrillRules";
import type { ZAVDrillState } from "../../../drills/zav/ZAVDrillState";
import { ZAVDrillType, zavDrillTypes } from "../../../drills/ZAVDrillType";
import type { ZavNumberKey } from "../../describe/usualZavOptions";
import { CustomDrillEditStep } from "../CustomDrillEditStep";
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
import { chordChoice, getOfferedChords } from "./chordChoice";
import { findEnharmonics, getOfferedIntervals, hasNinths, intervalChoice } from "./intervalChoice";
import {
  getInversions,
  getInvertibleChords,
  inversionChoice,
  toggleInversion,
  toggleInvertedChord,
} from "./inversionChoice";
import { offeredScales, scaleChoice, toggleScale } from "./scaleChoice";
import { clickItem } from "./weights";
import {
  createZavOptionRules,
  dictationScales,
  dictationTonics,
  getAllDegrees,
  getOfferedOctaves,
  toggleDegree,
} from "./zavOptions";
import { getChooserStep } from "./zavStepOrder";

beforeAll(loadEnglishTexts);

const walksPerType = 60;
/**
 * Each type plays up to 60 × 20 = 1200 questions.
 */
const questionsPerDrill = 20;

/**
 * Makes the choices of the one chooser that the type has. A type whose step is none of these three
 * leaves the drill as it is.
 */
function passChoosers(drill: CustomDrill, chance: RandomInt): void {
  const { type } = drill;
  const step = getChooserStep(type);
  // In `clickItem`, 100 ms counts as a quick click and 900 ms as a slow one. A repeated click can
  // thus raise a weight, but more of the listed pauses deselect.
  const pause = () => pick([100, 900, 900], chance);
  if (step === CustomDrillEditStep.ScaleChooser) {
    passStep(scaleChoice, drill, chance, (choice) => toggleScale(choice, pick(offeredScales, chance)));
  } else if (step === CustomDrillEditStep.IntervalChooser) {
    const offered = getOfferedIntervals(type);
    passStep(intervalChoice, drill, chance, (choice) => {
      const clicked = pick(offered, chance);
      // A click that would put two names of one sound side by side leaves the choice as it was,
      // since the editor refuses it.
      return findEnharmonics(choice, clicked, type) ? choice : clickItem(choice, offered, clicked, pause());
    });
  } else if (step === CustomDrillEditStep.ChordChooser) {
    const offered = getOfferedChords(type);
    // The switch is kept by the step after it.
    const { withInversions } = passStep(
      chordChoice,
      drill,
      chance,
      ({ chords }) => ({
        chords: clickItem(chords, offered, pick(offered, chance), pause()),
        withInversions: chance(2) === 0,
      }),
      ({ chords }) => chords,
    );
    // Reads the chords from the drill itself, so it has to come after the step that chooses them.
    const chords = getInvertibleChords(drill);
    if (!withInversions) return;
    // A single invertible chord is selected by `read` itself, so only its inversions are toggled.
    // With several chords either list may change, but an inversion can be picked only once some
    // chord is inverted: for no chords `getInversions` is empty.
    passStep(inversionChoice, drill, chance, (choice) =>
      chords.length === 1 || (choice.inverted.length > 0 && chance(2) === 0)
        ? toggleInversion(choice, pick(getInversions(choice.inverted), chance))
        : toggleInvertedChord(choice, pick(chords, chance), drill),
    );
  }
}

function passOptions(drill: CustomDrill, chance: RandomInt): void {
  // The record type asks for values for each key, so a new option does not compile until it is
  // added here. Compound intervals stay off for a drill with ninths, as `read` sets them to 0
  // there too.
  const offered: Record<ZavNumberKey, readonly number[]> = {
    ...getOfferedOctaves(drill.type),
    ...{ scale: dictationScales, tonic: [0, ...dictationTonics], keyMode: [0, 1], moves: [1, 2] },
    ...{ lowestNote: [1, 2, 3, 4, 5], highestNote: [6, 7, 8, 9, 10], numberOfNotes: [3, 7, 13] },
    ...{ numberOfChords: [1, 5, 48], chordDensity: [1, 2], chordPositions: [1, 2], withInversions: [0, 1] },
    ...{ mode: [1, 2, 3, 4, 5], direction: [1, 2, 3], speed: [125, 779, 1500], fixedRoot: [0, 1] },
    compound: hasNinths(drill) ? [0] : [0, 1],
  };
  const customProgram = chance(2) === 0 ? programWithStars : undefined;
  const options = new DrillOptions(drill, createZavOptionRules, { customProgram });
  if (chance(8) === 0) options.reset();
  // Makes one random change and returns the key of what changed.
  const move = () => {
    const key = pick(Object.keys(offered) as ZavNumberKey[], chance);
    const { keyMode, degrees } = options.values;
    // Null marks an option that the type lacks. Such a pick is not wasted: it moves a common
    // slider or, where there is a key mode, may toggle a degree instead.
    if (options.values[key] !== null) options.change(key, pick(offered[key], chance));
    else if (keyMode === null || chance(2) === 0) return moveCommonSlider(options, drill, chance);
    else {
      options.change("degrees", toggleDegree(degrees, keyMode, pick(getAllDegrees(keyMode), chance)));
      return "degrees";
    }
    return key;
  };
  for (let changes = 0; changes < 20; changes++) {
    if (chance(4) === 0) changeText(options, chance);
    else move();
  }
  expectWayBack(options, move, chance);
  // Storing comes before the comparison, which sets the shown values against what the drill now
  // holds.
  options.apply();
  expectScoredAsShown(options.values, drill);
  options.remember();
}

/** Tells whether a drill yields all its questions. */
type Play = (drill: CustomDrill, chance: RandomInt) => boolean;

/**
 * Wraps the rules of a type so that their own config and state types stay inside, which lets all
 * players share one table.
 */
const player =
  <Config extends ZAVDrillConfig, State extends ZAVDrillState>(rules: ZAVDrillRules<Config, State>): Play =>
  (drill, chance) => {
    const { custom } = getTestConfigs(drill.type as ZAVDrillType);
    // The config is built from the properties alone: "2|numbers=1" is passed on as "numbers=1".
    const config = custom(drill.getString().replace(/^\d+\|/, "")) as ZAVDrillConfig as Config;
    // One state serves all the questions, so what earlier ones leave in it can affect later ones.
    const state = rules.createState(config);
    return Array.from({ length: questionsPerDrill }).every(() => {
      // Uses up all interludes that are due before the question is drawn. Rules without interludes
      // end the loop at once.
      while (rules.getInterlude?.(state, config, chance));
      if (!rules.drawQuestion(state, config, chance)) return false;
      // Rules that give no phrase pass, as undefined is not an empty list; only a phrase without
      // notes fails.
      expect(rules.getQuestionPhrase?.(state, config)?.notes, drill.getString()).not.toEqual([]);
      return true;
    });
  };

const players: Readonly<Record<ZAVDrillType, Play>> = {
  [ZAVDrillType.IntervalSpelling]: player(intervalSpelling),
  [ZAVDrillType.IntervalRecognition]: player(intervalRecognition),
  [ZAVDrillType.IntervalSpellingRecognition]: player(intervalSpellingRecognition),
  [ZAVDrillType.ChordSpelling]: player(chordSpelling),
  [ZAVDrillType.ChordRecognition]: player(chordRecognition),
  [ZAVDrillType.ChordSpellingRecognition]: player(chordSpellingRecognition),
  [ZAVDrillType.ScaleSpelling]: player(scaleSpelling),
  [ZAVDrillType.ScaleRecognition]: player(scaleRecognition),
  [ZAVDrillType.ScaleSpellingRecognition]: player(scaleSpellingRecognition),
  [ZAVDrillType.MelodicDictation]: player(melodicDictation),
  [ZAVDrillType.ChordDegreeRecognition]: player(chordDegreeRecognition),
};

test.each(zavDrillTypes.map((type) => ({ type, name: ZAVDrillType[type] })))(
  "whatever the editor lets through as $name can be stored, described and played",
  ({ type }) => {
    const chance = createChance(type);
    // Gathers the drills that run out of questions, so that a failure shows them all and not just
    // the first.
    const impossible: string[] = [];
    for (let walk = 0; walk < walksPerType; walk++) {
      const drill = new CustomDrill(AppId.ZAV, type);
      passChoosers(drill, chance);
      passOptions(drill, chance);
      if (!players[type](expectSoundDrill(drill, createZavOptionRules), chance)) impossible.push(drill.getString());
    }
    expect(impossible).toEqual([]);
  },
);
