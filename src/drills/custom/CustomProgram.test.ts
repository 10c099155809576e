import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { encodeBase64 } from "../../core/utils/base64";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { CustomDrill } from "./CustomDrill";
import { CustomProgram } from "./CustomProgram";
import { CustomProgramDrill } from "./CustomProgramDrill";
import { getCustomProgramImageChooserUrl, getCustomProgramImageUrl } from "./customProgramImages";
import { CustomProgramScores } from "./CustomProgramScores";
import { programForTests } from "./programForTests";

const { ZAV, KIV, YOSK } = AppId;
const read = (stored: unknown) => CustomProgram.fromJSONObject(stored, ZAV);

test("a program is written with its keys in order, and without its parsed drills", () => {
  const program = programForTests({ one: ["a"] });
  program.getAllDrills()[0]!.getCustomDrill(ZAV);
  expect(JSON.stringify(program)).toBe(
    '{"uid":"p","creator":0,"shareUID":"","name":"Course","altName":"","description":"A course","altDescription":"",' +
      '"withChapters":true,"scoring":true,"leaderboards":true,"stars":true,"requiredStars":3,' +
      '"progressiveUnlocking":false,"displayProgression":true,"color":1,"image":"level1","customImage":false,' +
      '"chapters":[{"uid":"one","name":"Chapter one","drills":[{"uid":"a","customDrillString":"","version":1,' +
      '"scoringVersion":1}]}],"drills":[],"version":1,"syncedVersion":0,"scoresSyncId":0,"scoresResetId":0}',
  );
});

test("unknown keys are written back and replace nothing", () => {
  const odd = '"__proto__":{"x":1},"getDrill":1,"toJSON":2';
  const text = `{"withChapters":true,"chapters":[{"uid":"c","drills":[{"uid":"a",${odd}}],${odd}}],${odd}}`;
  const program = CustomProgram.fromJSON(text, ZAV);
  expect(program.getDrillChapter("a")?.uid).toBe("c");
  expect(program.getDrill("a")).toBeUndefined();
  expect(JSON.stringify(program).split(odd)).toHaveLength(4);
});

test("what has the wrong type, or cannot be written again, counts as missing", () => {
  const deep: unknown = JSON.parse("[".repeat(1000) + "]".repeat(1000));
  const program = read({
    name: {},
    scoring: 0,
    color: "red",
    version: 1e300,
    chapters: 5,
    drills: [null, [], 1],
    deep,
  });
  expect(JSON.stringify(program)).toBe(JSON.stringify(new CustomProgram(ZAV)));
});

test("uids that cannot stand in a route, or stand twice, are replaced", () => {
  const drills = ["a", "a", "../b", "new", "x1", 7].map((uid) => ({ uid }));
  expect(read({ drills }).drills.map(({ uid }) => uid)).toEqual(["a", "x2", "x3", "x4", "x1", "x5"]);
});

test("escapes become characters, unless somebody typed them into the name of a drill", () => {
  const typed = new CustomDrill(ZAV);
  typed.setCustomName("\\u007c");
  const drills = [{ customDrillString: "2|customName=\\u00e9" }, { customDrillString: typed.getString() }];
  const program = read({ name: "\\u00e9tude", drills });
  expect(program.name).toBe("étude");
  expect(program.drills.map((drill) => drill.getCustomDrill(ZAV).getCustomName())).toEqual(["é", "\\u007c"]);
});

/** Its one bar holds two whole notes in 4/4. */
const overfullQuestion = encodeBase64(
  JSON.stringify({ questions: [[{ elements: [NoteValue.WHOLE, NoteValue.WHOLE] }]] }),
);

test.each([
  { app: ZAV, text: "", isReadable: true },
  { app: KIV, text: "", isReadable: true },
  { app: YOSK, text: "31|clefs=2", isReadable: true },
  { app: YOSK, text: "31|questions=8", isReadable: false },
  { app: ZAV, text: "2|questions", isReadable: false },
  { app: ZAV, text: "9999", isReadable: false },
  { app: ZAV, text: `2|numbers=${"2,".repeat(200)}2`, isReadable: false },
  { app: KIV, text: `${new CustomDrill(KIV).type}|drillConfig=?`, isReadable: false },
  { app: KIV, text: `${new CustomDrill(KIV).type}|drillConfig=${overfullQuestion}`, isReadable: false },
])("'$text' is a drill of $app: $isReadable", ({ app, text, isReadable }) => {
  expect(new CustomProgramDrill("a", text).isReadable(app)).toBe(isReadable);
});

test.each([
  { fields: { requiredStars: 5 }, stars: 5 },
  { fields: { requiredStars: 1 }, stars: 0 },
  { fields: { requiredStars: 6 }, stars: 0 },
  { fields: { scoring: false }, stars: 0 },
  { fields: { stars: false }, stars: 0 },
])("with $fields a program requires $stars stars", ({ fields, stars }) => {
  const program = programForTests([], { progressiveUnlocking: true, ...fields });
  expect([program.getRequiredStars(), program.isProgressivelyUnlocked()]).toEqual([stars, stars > 0]);
});

test("the way through a program crosses chapters, but no empty one", () => {
  const program = programForTests({ one: ["a", "b"], two: ["c"], three: [], four: ["d"] });
  expect(["a", "b", "c", "d", "gone"].map((uid) => program.getNextDrill(uid)?.uid ?? "-").join("")).toBe("bc---");
});

test("an edit is later than the one that it builds on, whatever the clocks say", () => {
  const tomorrow = Date.now() + 86_400_000;
  const program = programForTests([], { version: tomorrow });
  program.setVersion();
  expect(program.version).toBeGreaterThan(tomorrow);
});

test("results are numbers, and only drills that have one have one", () => {
  const scores = CustomProgramScores.fromJSON('{"scores":{"a":{"score":"9","stars":1e9},"b":null}}');
  expect(scores.getScore("a")).toMatchObject({ score: 0, stars: 5, datetime: 0 });
  expect([scores.getScore("b"), scores.getScore("constructor")]).toEqual([undefined, undefined]);
});

test.each([
  { image: "zavelin", customImage: false, end: "images/kiv/classic_mode.jpg", small: "kiv/chooser/classic_mode.jpg" },
  { image: "arcade", customImage: false, end: "images/arcade_mode.jpg", small: "images/chooser/arcade_mode.jpg" },
  { image: "easy", customImage: false, end: "kiv/level1.jpg", small: "kiv/chooser/level1.jpg" },
  { image: "3fa9", customImage: true, end: "/custom/3fa9", small: "/custom/3fa9" },
  { image: "3fa9", customImage: false, end: "kiv/level1.jpg", small: "kiv/chooser/level1.jpg" },
  { image: "../v3/user", customImage: true, end: "kiv/level1.jpg", small: "kiv/chooser/level1.jpg" },
])("the picture $image is found at $end", ({ end, small, ...program }) => {
  expect(getCustomProgramImageUrl(program, KIV).slice(-end.length)).toBe(end);
  expect(getCustomProgramImageChooserUrl(program, KIV).slice(-small.length)).toBe(small);
});

test.each([
  { altName: "Class 5", altDescription: "Homework", shown: ["Class 5", "Homework"] },
  { altName: " ", altDescription: "\u200b\n", shown: ["Course", "A course"] },
])("others read $shown when $altName is written for them, the creator never", ({ shown, ...texts }) => {
  const program = programForTests([], { creator: 1, ...texts });
  const read = (userUid: number) => [program.getDisplayName(userUid), program.getDisplayDescription(userUid)];
  expect([read(2), read(1)]).toEqual([shown, ["Course", "A course"]]);
});
