import { CustomProgramDrill } from "./CustomProgramDrill";
import {
  readRecords,
  readText,
  readUnknownMembers,
  writeMembers,
  type Members,
  type UnknownMembers,
} from "./readProgramValues";

/** A named group of drills in a training program. The order of the fields is that of the stored form. */
export class CustomProgramChapter {
  static readonly NAME_MAXIMUM_LENGTH = 128;

  uid: string;
  name: string;
  drills: CustomProgramDrill[];
  #unknownMembers: UnknownMembers = [];

  constructor(uid: string, name: string, drills: CustomProgramDrill[] = []) {
    this.uid = uid;
    this.name = name;
    this.drills = drills;
  }

  static fromJSONObject(stored: Members): CustomProgramChapter {
    const drills = readRecords(stored.drills).map((drill) => CustomProgramDrill.fromJSONObject(drill));
    const chapter = new CustomProgramChapter(readText(stored.uid), readText(stored.name), drills);
    chapter.#unknownMembers = readUnknownMembers(stored, chapter);
    return chapter;
  }

  /** A name as it was typed, without the spaces that do not belong to it. */
  static cleanString(text: string): string {
    return text.trim().replace(/ +/g, " ");
  }

  getDrill(uid: string): CustomProgramDrill | undefined {
    return this.drills.find((drill) => drill.uid === uid);
  }

  /** The place in the chapter, from 1; 0: the chapter has no such drill. */
  getDrillNumber(uid: string): number {
    return this.drills.findIndex((drill) => drill.uid === uid) + 1;
  }

  toJSON(): object {
    return writeMembers(this, this.#unknownMembers);
  }
}
