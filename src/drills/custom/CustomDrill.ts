import { AppId } from "../../core/AppId";
import { KIVDrillType } from "../../core/KIVDrillType";
import { escapeJson, unescapeJson } from "../../core/utils/texts";
import type { DrillType } from "../DrillType";
import {
  DrillConfig,
  getBase64EncodedDrillConfigJSON,
  getDrillConfigFromBase64EncodedJSON,
} from "../rhythm/DrillConfig";
import { YOSKDrillType } from "../YOSKDrillType";
import { ZAVDrillType } from "../ZAVDrillType";

const defaultTypes: Readonly<Record<AppId, DrillType>> = {
  [AppId.ZAV]: ZAVDrillType.IntervalSpelling,
  [AppId.KIV]: KIVDrillType.RhythmImitation,
  [AppId.YOSK]: YOSKDrillType.NoteReading,
};

/**
 * A drill that a user has put together. It is stored and exchanged as one line: its type, its properties in the order in
 * which they were first set, and its texts, as in "2|numbers=2,4|qualities=1,0|questions=20|customName=Thirds and fifths".
 */
export class CustomDrill {
  static readonly NAME_MAX_CHARS = 64;
  static readonly DESCRIPTION_MAX_CHARS = 512;

  readonly app: AppId;
  type: DrillType;
  /** A single number is a list of one. No list is empty. */
  private readonly properties = new Map<string, readonly number[]>();
  // Escaped, as they stand in the string.
  private customName = "";
  private customDescription = "";
  /** Makes a rhythm drill. Until it is first needed it stays as the string has it, in Base64. */
  private drillConfig: DrillConfig | string = "";

  /** A new drill, or the one that a string describes. Fails when the string describes none. */
  constructor(app: AppId, source: DrillType | string = defaultTypes[app]) {
    this.app = app;
    this.type = typeof source === "number" ? source : defaultTypes[app];
    if (typeof source === "string") this.setString(source);
  }

  /** Makes it the drill that a string describes. */
  setString(source: string): void {
    this.properties.clear();
    [this.customName, this.customDescription, this.drillConfig] = ["", "", ""];
    const [type, ...pairs] = source.split("|");
    this.type = parseInt(type!, 10);
    if (Number.isNaN(this.type)) throw new Error(`Not a valid type. Custom drill string: ${source}`);
    for (const pair of pairs) this.readPair(pair, source);
  }

  private readPair(pair: string, source: string): void {
    const fail = (problem: string) => {
      throw new Error(`Not a valid property ${problem}. CustomDrill string was: ${source}`);
    };
    const separator = pair.indexOf("=");
    if (separator < 0) fail(`string: ${pair}`);
    const key = pair.slice(0, separator);
    const value = pair.slice(separator + 1);
    switch (key.toLowerCase()) {
      case "customname":
        this.customName = value;
        break;
      case "customdescription":
        this.customDescription = value;
        break;
      case "drillconfig":
        this.drillConfig = value;
        break;
      default: {
        const numbers = value.split(",").map((number) => parseInt(number, 10));
        // A longer number would be written as "1e+21" or "Infinity", and could not be read again.
        if (!numbers.every(Number.isSafeInteger)) fail(`${numbers.length > 1 ? "array value" : "value"}: ${value}`);
        this.properties.set(key, numbers);
      }
    }
  }

  getString(): string {
    const parts = [String(this.type)];
    for (const [key, numbers] of this.properties) parts.push(`${key}=${numbers.join(",")}`);
    const { drillConfig } = this;
    const isConfigured = drillConfig instanceof DrillConfig;
    // Lists can tell an endless drill by this, without reading its whole configuration.
    if (isConfigured) parts.push(`questions=${drillConfig.numberOfQuestions}`);
    if (this.customName) parts.push(`customName=${this.customName}`);
    if (this.customDescription) parts.push(`customDescription=${this.customDescription}`);
    if (this.app === AppId.KIV) {
      parts.push(`drillConfig=${isConfigured ? getBase64EncodedDrillConfigJSON(drillConfig) : drillConfig}`);
    }
    return parts.join("|");
  }

  getPropertyKeys(): readonly string[] {
    return [...this.properties.keys()];
  }

  /** The number kept under a key, or `otherwise` when there is none. */
  getProperty(key: string, otherwise: number): number {
    if (key.toLowerCase() === "questions" && this.drillConfig instanceof DrillConfig)
      return this.drillConfig.numberOfQuestions;
    return this.properties.get(key)?.[0] ?? otherwise;
  }

  getPropertyArray(key: string): readonly number[] | undefined {
    return this.properties.get(key);
  }

  /** An empty list has no place in the string, so it takes the property away. */
  setProperty(key: string, value: number | readonly number[]): void {
    const numbers = [value].flat();
    if (numbers.length > 0) this.properties.set(key, numbers);
    else this.deleteProperty(key);
  }

  deleteProperty(key: string): void {
    this.properties.delete(key);
  }

  /** The configuration of a rhythm drill. Changing it changes the drill. Throws when the string held none. */
  getDrillConfig(): DrillConfig {
    if (typeof this.drillConfig === "string") this.setDrillConfig(readDrillConfig(this.drillConfig, this.type));
    return this.drillConfig as DrillConfig;
  }

  setDrillConfig(config: DrillConfig): void {
    this.drillConfig = config;
    // From now on the configuration says how many there are.
    this.deleteProperty("questions");
  }

  /** Empty when the user has given none. */
  getCustomName(): string {
    return unescapeJson(this.customName);
  }

  setCustomName(name = ""): void {
    this.customName = escapeJson(cleanText(name, CustomDrill.NAME_MAX_CHARS));
  }

  /** Empty when the user has given none. */
  getCustomDescription(): string {
    return unescapeJson(this.customDescription);
  }

  setCustomDescription(description = ""): void {
    this.customDescription = escapeJson(cleanText(description, CustomDrill.DESCRIPTION_MAX_CHARS));
  }
}

function readDrillConfig(base64: string, type: DrillType): DrillConfig {
  if (!base64) return DrillConfig.getDefaultConfig(type as KIVDrillType);
  try {
    return getDrillConfigFromBase64EncodedJSON(base64);
  } catch {
    throw new Error(`Not a valid drill config string: ${base64}`);
  }
}

/** Without what would break the string. */
function cleanText(text: string, maxLength: number): string {
  // The last character may be made of two units; half of one could not be stored.
  return text
    .replace(/[|=]/g, "")
    .slice(0, maxLength)
    .replace(/[\uD800-\uDBFF]$/, "");
}
