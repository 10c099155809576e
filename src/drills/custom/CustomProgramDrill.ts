import { AppId } from "../../core/AppId";
import { KIVDrillType } from "../../core/KIVDrillType";
import { laterThan } from "../../core/utils/laterThan";
import { convertEscapedUnicode } from "../../core/utils/texts";
import { YOSKDrillType } from "../YOSKDrillType";
import { ZAVDrillType } from "../ZAVDrillType";
import { CustomDrill } from "./CustomDrill";
import { getAvailableClefs } from "./customReadingDrill";
import {
  readInteger,
  readText,
  readUnknownMembers,
  writeMembers,
  type Members,
  type UnknownMembers,
} from "./readProgramValues";

const drillTypes = { [AppId.ZAV]: ZAVDrillType, [AppId.KIV]: KIVDrillType, [AppId.YOSK]: YOSKDrillType };

/** More than there are chords, scales or notes to choose. To name thousands on a card would halt the window. */
const maxListLength = 128;

/** A drill of a training program. The order of the fields is that of the stored form. */
export class CustomProgramDrill {
  uid: string;
  /** Replaced by `setCustomDrillString` only. */
  customDrillString: string;
  /** The time of the last change, in ms. */
  version = 0;
  /** The version of the last change after which older results no longer count. */
  scoringVersion = 0;
  /** The `scoringVersion` of a change that could not be sent when it was made. */
  lateVersion?: number;
  #parsed: CustomDrill | undefined;
  #unknownMembers: UnknownMembers = [];

  constructor(uid: string, customDrillString: string) {
    this.uid = uid;
    this.customDrillString = customDrillString;
  }

  /** A drill that is made now, and that nobody has a result in. */
  static create(uid: string, customDrillString: string): CustomProgramDrill {
    const drill = new CustomProgramDrill(uid, customDrillString);
    drill.setVersion();
    drill.setScoringVersion();
    return drill;
  }

  static fromJSONObject(stored: Members): CustomProgramDrill {
    const text = typeof stored.customDrillString === "string" ? stored.customDrillString : "";
    // Two backslashes are one that was typed into a name. They begin no escape, which could put a "|" into the string.
    const unescaped = text.split("\\\\").map(convertEscapedUnicode).join("\\\\");
    const drill = new CustomProgramDrill(readText(stored.uid), unescaped);
    drill.version = readInteger(stored.version);
    drill.scoringVersion = readInteger(stored.scoringVersion);
    drill.lateVersion = readInteger(stored.lateVersion) || undefined;
    drill.#unknownMembers = readUnknownMembers(stored, drill);
    return drill;
  }

  setVersion(): void {
    this.version = laterThan(Math.max(this.version, this.scoringVersion));
  }

  setScoringVersion(): void {
    this.scoringVersion = this.version;
  }

  /** Shared by all who ask: who wants to change it takes `copyCustomDrill`. Fails when the string describes no drill. */
  getCustomDrill(app: AppId): CustomDrill {
    return (this.#parsed ??= this.copyCustomDrill(app));
  }

  /** Fails when the string describes no drill. */
  copyCustomDrill(app: AppId): CustomDrill {
    return new CustomDrill(app, this.customDrillString || undefined);
  }

  /** Whether the string describes a drill of a type that the app has. Only then may it be played or edited. */
  isReadable(app: AppId): boolean {
    try {
      const drill = this.getCustomDrill(app);
      if (app === AppId.KIV) drill.getDrillConfig();
      // Without a clef it would not even have a name.
      if (app === AppId.YOSK && getAvailableClefs(drill).length === 0) return false;
      const isBounded = drill.getPropertyKeys().every((key) => drill.getPropertyArray(key)!.length <= maxListLength);
      return isBounded && drill.type in drillTypes[app];
    } catch {
      return false;
    }
  }

  setCustomDrillString(text: string): void {
    this.#parsed = undefined;
    this.customDrillString = text;
  }

  toJSON(): object {
    return writeMembers(this, this.#unknownMembers);
  }
}
