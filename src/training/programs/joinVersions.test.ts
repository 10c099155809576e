import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { CustomProgramColor } from "../../core/CustomProgramColor";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { programForTests } from "../../drills/custom/programForTests";
import { rewriteForNewRules } from "./drillConsistency";
import { joinVersions } from "./joinVersions";
import { copyProgram, makeVersion } from "./makeVersion";

type Content = Parameters<typeof programForTests>[0];
type Change = (program: CustomProgram) => unknown;

const app = AppId.ZAV;

const add = (uid: string, place = 99, chapter?: string): Change => {
  return (program) => program.getDrillList(chapter)!.drills.splice(place, 0, CustomProgramDrill.create(uid, ""));
};
const changeDrill = (program: CustomProgram, uid: string, change: (drill: CustomDrill) => void) => {
  const programDrill = program.getAllDrills().find((item) => item.uid === uid)!;
  const drill = programDrill.copyCustomDrill(app);
  change(drill);
  programDrill.setCustomDrillString(drill.getString());
  programDrill.setVersion();
  return programDrill;
};
const retitle = (uid: string, text: string): Change => {
  return (program) => changeDrill(program, uid, (drill) => drill.setCustomName(text));
};
/** Makes results in the drill outdated. */
const edit = (uid: string, questions = 9): Change => {
  return (program) =>
    changeDrill(program, uid, (drill) => drill.setProperty("questions", questions)).setScoringVersion();
};
const remove = (uid: string): Change => {
  return (program) => (program.drills = program.drills.filter((drill) => drill.uid !== uid));
};
const removeChapter: Change = (program) => program.chapters.shift();
const addChapter: Change = (program) => program.chapters.push(new CustomProgramChapter("three", "Three"));
const rename = (uid: string, text: string): Change => {
  return (program) => (program.getChapter(uid)!.name = text);
};
const reverse: Change = (program) => program.drills.reverse();
const set = (fields: Partial<CustomProgram>): Change => {
  return (program) => Object.assign(program, fields);
};
const name = (text: string) => set({ name: text });
const giveNoStars: Change = (program) => {
  program.stars = false;
  for (const drill of program.getAllDrills()) {
    rewriteForNewRules(app, program, drill);
    drill.setVersion();
    drill.setScoringVersion();
  }
};
const dissolve: Change = (program) =>
  Object.assign(program, { withChapters: false, drills: program.getAllDrills(), chapters: [] });
const gather: Change = (program) =>
  Object.assign(program, {
    withChapters: true,
    chapters: [new CustomProgramChapter("c", "C", program.drills)],
    drills: [],
  });

/** As in "Course: one(a b=Thirds) Two(c=9)", with what has been changed in a chapter or drill. */
const describe = (program: CustomProgram) => {
  const list = (items: readonly CustomProgramDrill[]) =>
    items
      .map((item) => {
        const drill = item.getCustomDrill(app);
        return [item.uid, drill.getCustomName(), drill.getProperty("questions", 0)].filter(Boolean).join("=");
      })
      .join(" ");
  const inChapters = program.chapters.map((chapter) => {
    const title = chapter.name.startsWith("Chapter") ? chapter.uid : chapter.name;
    return `${title}(${list(chapter.drills)})`;
  });
  return `${program.name}: ${program.withChapters ? inChapters.join(" ") : list(program.drills)}`;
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

/** As the server hands it out. */
function send(program: CustomProgram): CustomProgram {
  program.syncedVersion = program.version;
  return copyProgram(app, program);
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const flat = ["a", "b"];
const chapters = { one: ["a", "b"], two: ["c"] };
const [blue, green] = [{ color: CustomProgramColor.Blue }, { color: CustomProgramColor.Green }];

test.each<{ content: Content; here: Change; there: Change; joined: string; told?: "here" | "there" }>([
  { content: flat, here: add("x", 0), there: add("y"), joined: "Course: x a b y" },
  { content: flat, here: add("x", 1), there: name("New"), joined: "New: a x b" },
  { content: flat, here: name("New"), there: add("y"), joined: "New: a b y" },
  { content: flat, here: add("x"), there: remove("a"), joined: "Course: b x" },
  { content: flat, here: remove("a"), there: add("y", 0), joined: "Course: y b" },
  { content: flat, here: reverse, there: remove("b"), joined: "Course: a" },
  { content: flat, here: name("New"), there: reverse, joined: "New: b a" },
  { content: flat, here: set({ ...blue, requiredStars: 4 }), there: name("New"), joined: "New: a b" },
  { content: flat, here: name("Old"), there: name("New"), joined: "New: a b", told: "here" },
  { content: flat, here: name("Same"), there: name("Same"), joined: "Same: a b" },
  { content: flat, here: set(blue), there: set(green), joined: "Course: a b", told: "here" },
  { content: flat, here: edit("a"), there: edit("b"), joined: "Course: a=9 b=9" },
  { content: flat, here: edit("a", 8), there: edit("a", 9), joined: "Course: a=9 b", told: "here" },
  { content: flat, here: edit("a"), there: retitle("a", "Thirds"), joined: "Course: a=Thirds=9 b" },
  { content: flat, here: retitle("a", "Thirds"), there: edit("a"), joined: "Course: a=Thirds=9 b" },
  { content: flat, here: edit("a"), there: remove("a"), joined: "Course: b", told: "here" },
  { content: flat, here: remove("a"), there: edit("a"), joined: "Course: a=9 b", told: "here" },
  { content: flat, here: edit("a"), there: giveNoStars, joined: "Course: a=9 b=32" },
  { content: flat, here: remove("a"), there: giveNoStars, joined: "Course: b=32" },
  { content: flat, here: add("x"), there: gather, joined: "Course: C(a b x)" },
  { content: chapters, here: rename("one", "New"), there: rename("two", "2"), joined: "Course: New(a b) 2(c)" },
  { content: chapters, here: rename("one", "Old"), there: removeChapter, joined: "Course: two(c)", told: "here" },
  { content: chapters, here: add("x", 2, "one"), there: dissolve, joined: "Course: a b x c" },
  {
    content: chapters,
    here: add("x", 9, "one"),
    there: removeChapter,
    joined: "Course: one(x) two(c)",
    told: "there",
  },
  { content: chapters, here: addChapter, there: removeChapter, joined: "Course: two(c) Three()" },
])(
  "of $content, changed here and then there, both keep $joined, whoever syncs first",
  ({ content, here, there, joined, told }) => {
    for (const isHereFirst of [true, false]) {
      const devices = begin(content);
      changeLater(devices[0], here);
      changeLater(devices[1], there);
      const [first, second] = isHereFirst ? devices : devices.toReversed();
      const bySecond = joinVersions(app, second!, send(first!));
      const sent = send(bySecond.program);
      const byFirst = joinVersions(app, first!, sent);
      expect(describe(sent)).toBe(joined);
      // Or results in a drill that has changed since would count again.
      for (const { uid, scoringVersion } of devices.flatMap((device) => device.getAllDrills())) {
        const drill = sent.getAllDrills().find((item) => item.uid === uid);
        expect(drill?.scoringVersion ?? Infinity).toBeGreaterThanOrEqual(scoringVersion);
      }
      // The other device takes it as it is, and sends nothing back.
      expect(byFirst.program).toEqual(sent);
      const losses = [byFirst.hasLoss, bySecond.hasLoss];
      expect(isHereFirst ? losses : losses.toReversed()).toEqual([told === "here", told === "there"]);
    }
  },
);

/** Joins what both have changed. The server's version is the later one. */
const join = (here: CustomProgram, there: CustomProgram) => joinVersions(app, here, send(there)).program;

test("only what was changed by somebody who did not know it is a loss, however long ago", () => {
  const [here, there] = begin(flat);
  changeLater(here, name("First"));
  let server = send(here);
  const seen = joinVersions(app, there, server).program;
  changeLater(seen, name("Second"));
  expect(joinVersions(app, here, send(seen)).hasLoss).toBe(false);

  changeLater(there, name("Blind"));
  server = send(joinVersions(app, there, server).program);
  changeLater(server, name("Later"));
  changeLater(server, add("x"));
  expect(joinVersions(app, here, send(server))).toMatchObject({ program: { name: "Later" }, hasLoss: true });
});

test("a change of what the user has not seen is a loss for whoever made that", () => {
  const [here, there] = begin(flat);
  const seen = copyProgram(app, there);
  changeLater(here, edit("a", 8));
  const server = joinVersions(app, there, send(here)).program;
  makeVersion(app, server, edit("a", 9), seen);
  expect(joinVersions(app, here, send(server)).hasLoss).toBe(true);
});

test("a drill that was put back is not taken for deleted, and its deletion is no loss", () => {
  const [, there] = begin(["a", "b"]);
  const [deleted] = there.drills;
  changeLater(there, remove("a"));
  const here = send(there);
  changeLater(there, (program) => program.drills.unshift(deleted!));
  changeLater(here, add("x"));
  const { program, hasLoss } = joinVersions(app, here, send(there));
  expect([describe(program), hasLoss]).toEqual(["Course: a b x", false]);
});

test("a change counts although the clock was a month behind", () => {
  const [here, there] = begin(["a", "b"]);
  vi.setSystemTime(Date.now() - 30 * 24 * 3_600_000);
  changeLater(here, (program) => [edit("a"), remove("b"), add("x")].forEach((change) => change(program)));
  changeLater(there, add("y"));
  const joined = join(here, there);
  expect(describe(joined)).toBe("Course: a=9 x y");
  const { version, scoringVersion } = joined.drills[0]!;
  expect([version, scoringVersion]).toEqual([here.version, here.version]);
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

/** The suite that knows one version for all parts but the drills, and leaves out what it cannot read. */
function changeInOlderSuite(program: CustomProgram, change: Change): void {
  const frame = program.changes!.frame;
  changeLater(program, change);
  const { version, untraced, deleted } = program.changes!;
  const isDrillChange = program.changes!.frame === frame;
  const changes = { version, untraced, frame: isDrillChange ? frame : version, deleted };
  program.changes = CustomProgram.fromJSONObject({ changes }, app).changes;
}

test.each([
  { theirs: name("New"), ours: reverse, joined: "New: b a" },
  { theirs: reverse, ours: name("New"), joined: "New: b a" },
  { theirs: edit("a"), ours: retitle("a", "Thirds"), joined: "Course: a=Thirds=9 b" },
  { theirs: retitle("a", "Thirds"), ours: edit("a"), joined: "Course: a=Thirds=9 b" },
])("what an older suite and this one have changed apart is joined to $joined", ({ theirs, ours, joined }) => {
  const [here, there] = begin(flat);
  changeInOlderSuite(there, theirs);
  changeLater(here, ours);
  const result = joinVersions(app, here, send(there));
  expect([describe(result.program), result.hasLoss]).toEqual([joined, false]);
});

test("what an older suite has changed alone is not sent back to it", () => {
  const [here, there] = begin(flat);
  changeInOlderSuite(there, name("New"));
  const { version } = joinVersions(app, here, send(there)).program;
  expect(version).toBe(there.version);
});

test("an older suite finds the last change of anything but a drill", () => {
  const [here] = begin(flat);
  changeLater(here, name("New"));
  const { version } = here;
  for (const change of [add("x"), edit("a"), remove("b")]) changeLater(here, change);
  expect(here.changes!.frame).toBe(version);
  changeLater(here, set(blue));
  expect(here.changes!.frame).toBe(here.version);
});

test("a version is the same on all devices, also in what it knows of deletions", () => {
  const [here, there] = begin(flat);
  changeLater(here, add("x"));
  changeLater(here, remove("x"));
  changeLater(there, add("y"));
  expect(join(here, there).version).toBeGreaterThan(there.version);
});

test("a drill that was added meanwhile follows the rules that count in the end", () => {
  const [here, there] = begin([]);
  changeLater(here, (program) => program.drills.push(CustomProgramDrill.create("x", "2|questions=20")));
  changeLater(there, set({ scoring: false }));
  const joined = join(here, there);
  expect(describe(joined)).toBe("Course: x");
  // Here it is still as it was made.
  changeLater(here, set({ leaderboards: false }));
  expect(describe(join(here, joined))).toBe("Course: x=20");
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
