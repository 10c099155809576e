import { decodeBase64, encodeBase64 } from "../../core/utils/base64";
import { Bar } from "./Bar";
import { DrillConfig } from "./DrillConfig";
import type { TimeSignature } from "./TimeSignature";

/** The texts in which drills and bars are kept and passed on. Whoever reads one catches the error of a damaged text. */

export const getDrillConfigJSON = (config: DrillConfig): string => JSON.stringify(config);

export const getDrillConfigFromJSON = (text: string): DrillConfig => DrillConfig.fromJSON(text);

export const getBase64EncodedDrillConfigJSON = (config: DrillConfig): string =>
  encodeBase64(getDrillConfigJSON(config));

export const getDrillConfigFromBase64EncodedJSON = (text: string): DrillConfig =>
  getDrillConfigFromJSON(decodeBase64(text));

export const getBarJSON = (bar: Bar): string => JSON.stringify(bar);

/** `timeSignature` stands for a meter that the text names but no shared one equals, as in a bar of eleven quarters. */
export const getBarFromJSON = (text: string, timeSignature?: TimeSignature): Bar => Bar.fromJSON(text, timeSignature);

export const getBase64EncodedBarJSON = (bar: Bar): string => encodeBase64(getBarJSON(bar));

export const getBarFromBase64EncodedJSON = (text: string, timeSignature?: TimeSignature): Bar =>
  getBarFromJSON(decodeBase64(text), timeSignature);
