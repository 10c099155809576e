import { decodeBase64, encodeBase64 } from "../../core/utils/base64";
import { Bar } from "./Bar";
import { DrillConfig } from "./DrillConfig";
import type { TimeSignature } from "./TimeSignature";

/** The texts in which drills and bars are kept and passed on. Whoever reads one catches the error of a damaged text. */

export const getBase64EncodedDrillConfigJSON = (config: DrillConfig): string => encodeBase64(JSON.stringify(config));

export const getDrillConfigFromBase64EncodedJSON = (text: string): DrillConfig =>
  DrillConfig.fromJSON(decodeBase64(text));

export const getBase64EncodedBarJSON = (bar: Bar): string => encodeBase64(JSON.stringify(bar));

/** `timeSignature` stands for a meter that the text names but no shared one equals, as in a bar of eleven quarters. */
export const getBarFromBase64EncodedJSON = (text: string, timeSignature?: TimeSignature): Bar =>
  Bar.fromJSON(decodeBase64(text), timeSignature);
