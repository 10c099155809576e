import { beforeAll, beforeEach, expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { setSnackbarProvider } from "../../core/snacks";
import { programForTests } from "../../drills/custom/programForTests";
import { loadEnglishTexts } from "../editor/editorForTests";
import { explainLostScores } from "./explainLostScores";

let snacks: string[];

beforeAll(loadEnglishTexts);
beforeEach(() => {
  snacks = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close: () => {} });
});

/** The drill "a" is called "Drill a", as the creator has typed it. */
function programOf(uids: string[]) {
  const program = programForTests(uids, { creator: 99, altName: "Our course" });
  for (const drill of program.drills) drill.setCustomDrillString(`2|name=2|customName=Drill ${drill.uid}`);
  return program;
}

const updated = (drills: string) =>
  `The creator of “Our course” has updated “${drills}”. Your score there no longer counts.`;
const removed = (drills: string) =>
  `The creator of “Our course” has removed “${drills}”. Your score there no longer counts.`;

test.each([
  { lost: [], left: ["a"], told: [] },
  { lost: ["b"], left: ["a", "b"], told: [updated("Drill b")] },
  { lost: ["b"], left: ["a"], told: [removed("Drill b")] },
  { lost: ["a", "b"], left: ["a"], told: [updated("Drill a"), removed("Drill b")] },
  { lost: ["a", "b", "c", "d"], left: ["a", "b", "c", "d"], told: [updated("Drill a, Drill b, Drill c, …")] },
])("of the scores $lost, lost where the drills $left are left, the member hears $told", ({ lost, left, told }) => {
  explainLostScores(AppId.ZAV, programOf(["a", "b", "c", "d"]), programOf(left), lost);
  expect(snacks).toEqual(told);
});
