/*
 * Holds two lists of text keys against each other for each app: those served in English from the
 * text sources, and those its drills and achievements ask for. The second list comes from walking
 * the drills themselves, so a new drill without words fails here, and so do words whose drill is
 * gone.
 */
import { expect, test } from "vitest";
import { allApps, AppId } from "../src/core/AppId";
import { NoteNaming } from "../src/core/choices/NoteNaming";
import { Achievements } from "../src/drills/achievements/Achievements";
import { ArcadeDrill } from "../src/drills/ArcadeDrill";
import { ClassicModeDrill } from "../src/drills/ClassicModeDrill";
import { EasyDrill } from "../src/drills/EasyDrill";
import { describeArcadeDrill, describeClassicDrill } from "../src/screens/drills/lists/describeDrill";
import { getServedTexts, namespaces, readTextSourcesIn } from "./texts";

const read = readTextSourcesIn("assets/texts");

/** The keys that an app asks for; no text is loaded here, so that every one comes back as its key. */
function* listKeys(app: AppId): Generator<string> {
  // Follows the drills from the very first until there is no next one.
  for (
    let drill: ClassicModeDrill | undefined = new ClassicModeDrill(app, 1, 1, 1);
    drill;
    drill = drill.getNextDrill()
  ) {
    const { title, text } = describeClassicDrill(drill, NoteNaming.English);
    // The level and chapter keys come again with each of their drills; the set in the test folds
    // them into one.
    yield* [`level${drill.level}`, `level${drill.level}_chapter${drill.chapter}`, title, text];
  }
  for (let number = 1; number <= ArcadeDrill.getNumberOfDrills(app); number++) {
    const { title, text } = describeArcadeDrill(new ArcadeDrill(app, number));
    yield* [title, text];
  }
  for (const id of Achievements.getAchievementIds(app)) yield* [`achievement_${id}_title`, `achievement_${id}_desc`];
  if (app !== AppId.ZAV) return;
  for (let drill: EasyDrill | undefined = new EasyDrill(1, 1); drill; drill = drill.getNextDrill()) {
    yield* [`easy_chapter${drill.chapter}`, `easy_chapter${drill.chapter}_drill${drill.drill}`];
  }
}

test.each(allApps)("every level, chapter, drill and achievement of %s has its words, and none are left over", (app) => {
  const written = namespaces
    .filter((name) =>
      /^(levels|chapters|drills_level\d|drill_types|easy_chapters|easy_drills|arcade_drills)$/.test(name),
    )
    .flatMap((namespace) => Object.keys(getServedTexts(read, "en", app, namespace)));
  // Other keys of this namespace are not compared, since the walk yields only titles and
  // descriptions.
  const achievements = Object.keys(getServedTexts(read, "en", app, "achievements")).filter((key) =>
    /^achievement_.*_(title|desc)$/.test(key),
  );
  // The names of clefs are capitalised on their way to the screen.
  const asked = new Set([...listKeys(app)].filter((key) => !key.startsWith("Clef_")));
  // Sorted, as the order means nothing. The written keys are not made unique, so a key that stands
  // in two of the namespaces fails too.
  expect([...written, ...achievements].toSorted()).toEqual([...asked].toSorted());
});
