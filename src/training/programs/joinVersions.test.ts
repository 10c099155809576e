import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { programForTests } from "../../drills/custom/programForTests";
import { joinVersions } from "./joinVersions";
import { copyProgram, makeVersion } from "./makeVersion";

type Content = Parameters<typeof programForTests>[0];
type Change = (program: CustomProgram) => unknown;

const app = AppId.ZAV;

const add = (uid: string, place = 99, chapter?: string): Change => {
  return (program) => program.getDrillList(chapter)!.drills.splice(place, 0, CustomProgramDrill.create(uid, ""));
};
const edit = (uid: string): Change => {
  return (program) => program.getAllDrills().forEach((drill) => drill.uid === uid && drill.setVersion());
};
const remove = (uid: string): Change => {
  return (program) => (program.drills = program.drills.filter((drill) => drill.uid !== uid));
};
const removeChapter: Change = (program) => program.chapters.shift();
const addChapter: Change = (program) => program.chapters.push(new CustomProgramChapter("three", "Three"));
const reverse: Change = (program) => program.drills.reverse();
const name = (text: string): Change => {
  return (program) => (program.name = text);
};
const dissolve: Change = (program) =>
  Object.assign(program, { withChapters: false, drills: program.getAllDrills(), chapters: [] });
const gather: Change = (program) =>
  Object.assign(program, {
    withChapters: true,
    chapters: [new CustomProgramChapter("c", "C", program.drills)],
    drills: [],
  });

/** As in "Course: one(a b) two(c)". */
const describe = ({ name: title, withChapters, chapters, drills }: CustomProgram) => {
  const list = (items: readonly CustomProgramDrill[]) => items.map(({ uid }) => uid).join(" ");
  return `${title}: ${withChapters ? chapters.map((chapter) => `${chapter.uid}(${list(chapter.drills)})`).join(" ") : list(drills)}`;
};

/** Two devices that have the same version of a program, as the server has it. */
function begin(content: Content): [here: CustomProgram, there: CustomProgram] {
  const program = programForTests(content);
  makeVersion(app, program, () => {});
  program.syncedVersion = program.version;
  return [program, copyProgram(app, program)];
}

function changeLater(program: CustomProgram, change: Change): void {
  vi.advanceTimersByTime(60_000);
  makeVersion(app, program, change);
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const flat = ["a", "b"];
const chapters = { one: ["a", "b"], two: ["c"] };

test.each<{ content: Content; here: Change; there: Change; joined: string; hasLoss?: boolean }>([
  { content: flat, here: add("x"), there: add("y"), joined: "Course: a b x y" },
  { content: flat, here: add("x", 1), there: name("New"), joined: "New: a x b" },
  { content: flat, here: name("New"), there: add("y"), joined: "New: a b y" },
  { content: flat, here: add("x", 1), there: remove("a"), joined: "Course: b x" },
  { content: flat, here: remove("a"), there: add("y", 0), joined: "Course: y b" },
  { content: flat, here: reverse, there: remove("b"), joined: "Course: a" },
  { content: flat, here: name("Old"), there: name("New"), joined: "New: a b", hasLoss: true },
  { content: flat, here: edit("a"), there: edit("b"), joined: "Course: a b" },
  { content: flat, here: edit("a"), there: edit("a"), joined: "Course: a b", hasLoss: true },
  { content: flat, here: edit("a"), there: remove("a"), joined: "Course: b", hasLoss: true },
  { content: flat, here: remove("a"), there: edit("a"), joined: "Course: a b", hasLoss: true },
  { content: flat, here: add("x"), there: gather, joined: "Course: c(a b x)" },
  { content: chapters, here: add("x", 2, "one"), there: dissolve, joined: "Course: a b x c" },
  { content: chapters, here: add("x", 9, "one"), there: removeChapter, joined: "Course: one(x) two(c)" },
  { content: chapters, here: addChapter, there: removeChapter, joined: "Course: two(c) three()" },
])(
  "of $content, changed here and then there, both keep $joined",
  ({ content, here, there, joined, hasLoss = false }) => {
    const [own, server] = begin(content);
    changeLater(own, here);
    changeLater(server, there);
    server.syncedVersion = server.version;
    const result = joinVersions(app, own, server);
    expect([describe(result.program), result.hasLoss]).toEqual([joined, hasLoss]);
    // The other device takes it as it is, and sends nothing back.
    expect(joinVersions(app, server, result.program)).toEqual({ program: result.program, hasLoss: false });
  },
);

/** Joins what both have changed. The server's version is the later one. */
function join(here: CustomProgram, there: CustomProgram): CustomProgram {
  there.syncedVersion = there.version;
  return joinVersions(app, here, there).program;
}

test("a drill that was put back is not taken for deleted by a device that heard only of its deletion", () => {
  const [, there] = begin(["a", "b"]);
  const [deleted] = there.drills;
  changeLater(there, remove("a"));
  there.syncedVersion = there.version;
  const here = copyProgram(app, there);
  changeLater(there, (program) => program.drills.unshift(deleted!));
  changeLater(here, add("x"));
  expect(describe(join(here, there))).toBe("Course: a b x");
});

test("a change counts although the clock was a month behind", () => {
  const [here, there] = begin(["a", "b"]);
  vi.setSystemTime(Date.now() - 30 * 24 * 3_600_000);
  changeLater(here, (program) => [edit("a"), remove("b"), add("x")].forEach((change) => change(program)));
  changeLater(there, add("y"));
  const joined = join(here, there);
  expect(describe(joined)).toBe("Course: a x y");
  expect(joined.drills[0]!.version).toBe(here.version);
});

test.each([
  { story: "which leaves no trace of that", thenThere: [], joined: "Course: two(c x)" },
  { story: "before it was brought up to date", thenThere: [name("New")], joined: "New: two(c x)" },
])("what an older suite has deleted, $story, does not come back", ({ thenThere, joined }) => {
  const [here, there] = begin({ one: ["a"], two: ["b", "c"] });
  changeLater(here, add("x", 9, "two"));
  removeChapter(there);
  there.chapters[0]!.drills.shift();
  there.setVersion();
  for (const change of thenThere) changeLater(there, change);
  expect(describe(join(here, there))).toBe(joined);
});

test("a version is the same on all devices, also in what it knows of deletions", () => {
  const [here, there] = begin(flat);
  changeLater(here, add("x"));
  changeLater(here, remove("x"));
  changeLater(there, add("y"));
  expect(join(here, there).version).toBeGreaterThan(there.version);
});

const countQuestions = ({ drills }: CustomProgram) => drills[0]!.getCustomDrill(app).getProperty("questions", -1);

test("a drill that was added meanwhile follows the new rules of its program", () => {
  const [here, there] = begin([]);
  changeLater(here, (program) => program.drills.push(CustomProgramDrill.create("x", "2|questions=20")));
  changeLater(there, (program) => (program.scoring = false));
  const joined = join(here, there);
  expect(countQuestions(joined)).toBe(0);
  // Here it is still as it was made.
  changeLater(here, name("New"));
  expect(countQuestions(join(here, joined))).toBe(20);
});

test("a chapter for which there is no room leaves its drills to the last one", () => {
  const full = Object.fromEntries(Array.from({ length: 19 }, (_, index) => [`c${index}`, []]));
  const [here, there] = begin(full);
  for (const program of [here, there]) changeLater(program, addChapter);
  here.chapters.at(-1)!.uid = "four";
  changeLater(here, add("x", 0, "four"));
  const { chapters: joined } = join(here, there);
  expect([joined.length, joined.at(-1)!.uid, joined.at(-1)!.drills.length]).toEqual([20, "three", 1]);
});
