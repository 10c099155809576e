import type { AppId } from "../../core/AppId";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { getProgramForm } from "./programForm";

/**
 * Runs a change of the creator. The program gets a new version, and its drills and `changes` are marked with it, so that
 * `joinVersions` can tell what has been changed since any other version.
 */
export function makeVersion(app: AppId, program: CustomProgram, change: (program: CustomProgram) => void): void {
  const before = copyProgram(app, program);
  change(program);
  program.setVersion();

  const { version } = program;
  const versionsBefore = new Map(before.getAllDrills().map((drill) => [drill.uid, drill.version]));
  for (const drill of program.getAllDrills()) {
    // The time would not do: this device's clock may be behind that of another one.
    if (drill.version !== versionsBefore.get(drill.uid)) drill.version = version;
  }
  const uidsBefore = listItems(before).map(({ uid }) => uid);
  const uids = listItems(program).map(({ uid }) => uid);
  const isGone = (uid: string) => !uids.includes(uid);
  const wasFrameKept = describeFrame(before, uids) === describeFrame(program, uidsBefore);
  program.changes = {
    version,
    untraced: getUntracedVersion(before),
    frame: wasFrameKept ? getFrameVersion(before) : version,
    deleted: [
      ...uidsBefore.filter(isGone).map((uid) => ({ uid, version })),
      ...(before.changes?.deleted.filter(({ uid }) => isGone(uid)) ?? []),
    ],
  };
}

export const copyProgram = (app: AppId, program: CustomProgram) => CustomProgram.fromJSON(JSON.stringify(program), app);

/** The chapters and drills. */
export const listItems = (program: CustomProgram): { uid: string; version?: number }[] => [
  ...program.chapters,
  ...program.getAllDrills(),
];

/** An older suite makes versions without `changes`, and may have changed anything in them. */
const isTraced = ({ changes, version }: CustomProgram) => changes?.version === version;

export const getFrameVersion = (program: CustomProgram) =>
  isTraced(program) ? program.changes!.frame : program.version;

export const getUntracedVersion = (program: CustomProgram) =>
  isTraced(program) ? program.changes!.untraced : program.version;

/** What else there is to a program than drills, and where those of the given chapters and drills stand that it has. */
function describeFrame(program: CustomProgram, uids: readonly string[]): string {
  const isGiven = ({ uid }: { uid: string }) => uids.includes(uid);
  const lists = [program, ...program.chapters.filter(isGiven)];
  const places = lists.map(({ uid, name, drills }) => [uid, name, drills.filter(isGiven).map((drill) => drill.uid)]);
  return JSON.stringify([getProgramForm(program), places]);
}
