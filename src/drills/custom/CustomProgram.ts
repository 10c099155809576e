import { isBlank } from "../../../protocol/isBlank";
import { MOST_CHAPTERS } from "../../../protocol/programs";
import { AppId } from "../../core/AppId";
import { CustomProgramColor } from "../../core/CustomProgramColor";
import { CustomProgramImage } from "../../core/CustomProgramImage";
import { laterThan } from "../../core/utils/laterThan";
import { CustomProgramChapter } from "./CustomProgramChapter";
import { CustomProgramDrill } from "./CustomProgramDrill";
import { readProgramChanges, type ProgramChanges } from "./ProgramChanges";
import {
  isRecord,
  mendUids,
  readInteger,
  readRecords,
  readText,
  readUnknownMembers,
  writeMembers,
  type UnknownMembers,
} from "./readProgramValues";

/** The colour and picture of a program until its creator chooses others. */
const usualLooks = {
  [AppId.ZAV]: { color: CustomProgramColor.Red, image: CustomProgramImage.Level1 },
  [AppId.YOSK]: { color: CustomProgramColor.Blue, image: CustomProgramImage.Yoskel },
  [AppId.KIV]: { color: CustomProgramColor.Green, image: CustomProgramImage.Level1 },
};

/**
 * A course of custom drills that one user makes and others join. It is stored and exchanged as JSON, with its fields in
 * this order.
 */
export class CustomProgram {
  /** The version of a program that the user has deleted or left, until the server knows of it. */
  static readonly MARKED_FOR_DELETION = -6;
  /** The `scoresSyncId` of results that have changed since the server saw them. */
  static readonly NEED_TO_SYNC = -1;
  static readonly MAX_NUMBER_OF_CHAPTERS = MOST_CHAPTERS;
  /** In a chapter, or in a program without chapters. */
  static readonly MAX_NUMBER_OF_DRILLS = 20;

  uid = "";
  /** The uid of a user. */
  creator = 0;
  /** The code that others join with. The server gives it at the first upload. */
  shareUID = "";
  name = "";
  /** What all but the creator see, unless it is empty. */
  altName = "";
  description = "";
  altDescription = "";
  /** Says which of `chapters` and `drills` is used. The other stays empty. */
  withChapters = false;
  scoring = true;
  // As the creator has set them. What they come to is told by the methods.
  leaderboards = true;
  stars = true;
  requiredStars = 3;
  progressiveUnlocking = false;
  displayProgression = true;
  color: CustomProgramColor;
  /** A `CustomProgramImage`, or with `customImage` the id of an uploaded picture. */
  image: string;
  customImage = false;
  chapters: CustomProgramChapter[] = [];
  drills: CustomProgramDrill[] = [];
  /** The time of the last change, in ms. */
  version = 0;
  /** The version that the server was last known to have; 0: never uploaded. */
  syncedVersion = 0;
  /** Names the state of the user's results that was agreed on with the server. */
  scoresSyncId = 0;
  /** When the user last reset their results, in ms. */
  scoresResetId = 0;
  /** Missing until the creator first changes the program. */
  changes?: ProgramChanges;
  /** When the user came to the program, by the server's clock. A server that has lost the membership asks for it. */
  memberSince?: number;
  #unknownMembers: UnknownMembers = [];

  constructor(app: AppId) {
    this.color = usualLooks[app].color;
    this.image = usualLooks[app].image;
  }

  static fromJSON(text: string, app: AppId): CustomProgram {
    return CustomProgram.fromJSONObject(JSON.parse(text), app);
  }

  /** Fails only for what is no object. A member of the wrong type counts as missing. */
  static fromJSONObject(stored: unknown, app: AppId): CustomProgram {
    if (!isRecord(stored)) throw new Error("Not a custom program");
    const program = new CustomProgram(app);
    const fields = program as unknown as Record<string, unknown>;
    for (const [key, standard] of Object.entries(fields)) {
      const value = stored[key];
      if (typeof value !== typeof standard) continue;
      if (typeof standard === "string") fields[key] = readText(value);
      else if (typeof standard === "number") fields[key] = readInteger(value, standard);
      else if (typeof standard === "boolean") fields[key] = value;
    }
    program.chapters = readRecords(stored.chapters, CustomProgram.MAX_NUMBER_OF_CHAPTERS).map((chapter) =>
      CustomProgramChapter.fromJSONObject(chapter),
    );
    program.drills = readRecords(stored.drills).map((drill) => CustomProgramDrill.fromJSONObject(drill));
    program.changes = readProgramChanges(stored.changes);
    program.memberSince = readInteger(stored.memberSince) || undefined;
    mendUids([...program.getAllDrills(), ...program.chapters]);
    program.#unknownMembers = readUnknownMembers(stored, program);
    return program;
  }

  toJSON(): object {
    return writeMembers(this, this.#unknownMembers);
  }

  setVersion(): void {
    this.version = laterThan(this.version);
  }

  isMarkedForDeletion(): boolean {
    return this.version === CustomProgram.MARKED_FOR_DELETION;
  }

  markForDeletion(): void {
    this.version = CustomProgram.MARKED_FOR_DELETION;
  }

  /** Whether the server has yet to hear of the program, an edit, its deletion, a result or a reset. */
  hasUnsentChanges(): boolean {
    return this.version !== this.syncedVersion || this.scoresSyncId === CustomProgram.NEED_TO_SYNC;
  }

  // Its rules

  areLeaderboardsEnabled(): boolean {
    return this.scoring && this.leaderboards;
  }

  areStarsEnabled(): boolean {
    return this.scoring && this.stars;
  }

  /** From 2 to 5, or 0 when the program asks for none. */
  getRequiredStars(): number {
    return this.areStarsEnabled() && this.requiredStars >= 2 && this.requiredStars <= 5 ? this.requiredStars : 0;
  }

  isProgressionEnabled(): boolean {
    return this.getRequiredStars() > 0;
  }

  isProgressivelyUnlocked(): boolean {
    return this.isProgressionEnabled() && this.progressiveUnlocking;
  }

  isProgressionDisplayed(): boolean {
    return this.isProgressionEnabled() && this.displayProgression;
  }

  // Its texts, as they were typed: never markup

  getDisplayName(userUid: number): string {
    return userUid === this.creator || isBlank(this.altName) ? this.name : this.altName;
  }

  getDisplayDescription(userUid: number): string {
    return userUid === this.creator || isBlank(this.altDescription) ? this.description : this.altDescription;
  }

  // Its chapters and drills. Places count from 1; 0: there is no such item

  getChapter(uid: string): CustomProgramChapter | undefined {
    return this.chapters.find((chapter) => chapter.uid === uid);
  }

  getChapterNumber(uid: string): number {
    return this.chapters.findIndex((chapter) => chapter.uid === uid) + 1;
  }

  /** Among the drills of a program without chapters. */
  getDrill(uid: string): CustomProgramDrill | undefined {
    return this.drills.find((drill) => drill.uid === uid);
  }

  /** Among the drills of a program without chapters. */
  getDrillNumber(uid: string): number {
    return this.drills.findIndex((drill) => drill.uid === uid) + 1;
  }

  getDrillChapter(drillUid: string): CustomProgramChapter | undefined {
    return this.withChapters ? this.chapters.find((chapter) => chapter.getDrill(drillUid)) : undefined;
  }

  /** The owner of a list of drills: a chapter, or the program itself if it has none. Undefined without such a list. */
  getDrillList(chapterUid?: string | null): { drills: CustomProgramDrill[] } | undefined {
    if (!chapterUid) return this.withChapters ? undefined : this;
    return this.withChapters ? this.getChapter(chapterUid) : undefined;
  }

  /** In the order in which they are played. */
  getAllDrills(): readonly CustomProgramDrill[] {
    return this.withChapters ? this.chapters.flatMap((chapter) => chapter.drills) : this.drills;
  }

  getNumberOfDrills(): number {
    return this.getAllDrills().length;
  }

  /**
   * Returns the next drill of the chapter or, after its last one, the first drill of the next chapter, which may still be
   * locked. There is none when the next chapter is empty.
   */
  getNextDrill(drillUid: string): CustomProgramDrill | undefined {
    const chapter = this.getDrillChapter(drillUid);
    if (!chapter) return this.getDrill(drillUid) && this.drills[this.getDrillNumber(drillUid)];
    const nextChapter = this.chapters[this.getChapterNumber(chapter.uid)];
    return chapter.drills[chapter.getDrillNumber(drillUid)] ?? nextChapter?.drills[0];
  }
}
