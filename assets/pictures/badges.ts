import { AppId } from "../../src/core/AppId";
import { Achievement } from "../../src/drills/achievements/Achievement";
import type { Drawing } from "./kit/light";
import * as emblems from "./scenes/emblems";
import * as scenes from "./scenes/badges";

/** Those who have done it perfectly get a second rim. */
interface Badge {
  scene: Drawing;
  mastery?: boolean;
}

type Badges = Readonly<Partial<Record<Achievement, Badge>>>;

const inEveryApp: Badges = {
  [Achievement.EveryJourneyHasABeginning]: { scene: scenes.middleC },
  [Achievement.Pistrello]: { scene: scenes.quickNote },
  [Achievement.EveryChapterHasAnEnding]: { scene: scenes.finalBar },
  [Achievement.PerfectionIsOfThisWorld]: { scene: scenes.starNote, mastery: true },
  [Achievement.Practice]: { scene: scenes.soundingLines(1) },
  [Achievement.AdditionalPractice]: { scene: scenes.soundingLines(2) },
  [Achievement.FurtherPractice]: { scene: scenes.soundingLines(3) },
  [Achievement.AndEvenFurtherPractice]: { scene: scenes.soundingLines(4) },
  [Achievement.MakesPerfect]: { scene: scenes.soundingLines(5), mastery: true },
  [Achievement.ThisIsNotLuck]: { scene: scenes.clover },
  [Achievement.TwoHeadedCoin]: { scene: scenes.twoHeads },
};

/** The same picture for all that share a subject: first for the one who has done it, then for the one who masters it. */
const pair = (apprentice: Achievement, master: Achievement, scene: Drawing): Badges => ({
  [apprentice]: { scene },
  [master]: { scene, mastery: true },
});

const levels = (scenesOfLevels: readonly [Drawing, Drawing, Drawing, Drawing]): Badges => ({
  ...pair(Achievement.Level1Master, Achievement.TooEasy, scenesOfLevels[0]),
  ...pair(Achievement.Level2Master, Achievement.GotSomethingHarder, scenesOfLevels[1]),
  ...pair(Achievement.Level3Master, Achievement.NopeThatWasStillEasy, scenesOfLevels[2]),
  ...pair(Achievement.Level4Master, Achievement.WhereIsTheChallenge, scenesOfLevels[3]),
});

/** An emblem is drawn for a larger tile. */
const small =
  (emblem: Drawing): Drawing =>
  (ink) =>
    `<g transform="scale(.54)">${emblem(ink)}</g>`;

export const badges: Readonly<Record<AppId, Badges>> = {
  [AppId.ZAV]: {
    ...inEveryApp,
    [Achievement.ToErrIsHumanImNot]: { scene: scenes.saint },
    [Achievement.Polygamous]: { scene: scenes.rings },
    [Achievement.EasyRider]: { scene: scenes.chopper },
    [Achievement.ItWasEasyIndeed]: { scene: scenes.triangle, mastery: true },
    ...levels([scenes.loops(1), scenes.loops(2), scenes.loops(3), scenes.loops(4)]),
    [Achievement.ZavelinMaster]: { scene: small(emblems.tuningFork) },
    [Achievement.Brontovar]: { scene: scenes.thunder, mastery: true },
  },
  [AppId.KIV]: {
    ...inEveryApp,
    [Achievement.AcrobatReader]: { scene: scenes.acrobat },
    [Achievement.TownScribe]: { scene: scenes.quill },
    [Achievement.IHearVoices]: { scene: scenes.twoVoices },
    [Achievement.SwissClock]: { scene: scenes.clock },
    ...levels([
      scenes.dividedBeat(0),
      scenes.dividedBeat(0, 2),
      scenes.dividedBeat(0, 2, 3),
      scenes.dividedBeat(0, 1, 2, 3),
    ]),
    ...pair(Achievement.RhythmApprentice, Achievement.RhythmMaster, small(emblems.metronome)),
  },
  [AppId.YOSK]: {
    ...inEveryApp,
    [Achievement.ToErrIsHumanImNot]: { scene: scenes.saint },
    ...pair(Achievement.TrebleClefApprentice, Achievement.TrebleClefMaster, scenes.clef("clefG", 0, -1)),
    ...pair(Achievement.BassClefApprentice, Achievement.BassClefMaster, scenes.clef("clefF", 0, 1)),
    ...pair(Achievement.AltoClefApprentice, Achievement.AltoClefMaster, scenes.clef("clefC", 0, 0)),
    ...pair(Achievement.TenorClefApprentice, Achievement.TenorClefMaster, scenes.clef("clefC", 1, 1)),
    ...pair(Achievement.SopranoClefApprentice, Achievement.SopranoClefMaster, scenes.clef("clefC", -2, -2)),
    ...pair(Achievement.MezzosopranoClefApprentice, Achievement.MezzosopranoClefMaster, scenes.clef("clefC", -1, -1)),
    ...pair(Achievement.BaritoneClefApprentice, Achievement.BaritoneClefMaster, scenes.clef("clefF", -1, 0)),
    ...pair(Achievement.LightCocktailApprentice, Achievement.LightCocktailMaster, scenes.cocktail(1)),
    ...pair(Achievement.ClassicCocktailApprentice, Achievement.ClassicCocktailMaster, scenes.cocktail(2)),
    ...pair(Achievement.StrongCocktailApprentice, Achievement.StrongCocktailMaster, scenes.cocktail(3)),
    [Achievement.ThatsAllINeedToKnow]: { scene: scenes.brace, mastery: true },
    [Achievement.UsualSuspects]: { scene: scenes.lineUp, mastery: true },
    [Achievement.OrchestraConductor]: { scene: scenes.baton, mastery: true },
  },
};
