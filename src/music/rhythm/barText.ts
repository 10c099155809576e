import { decodeBase64, encodeBase64 } from "../../core/utils/base64";
import { Bar } from "./Bar";
import type { TimeSignature } from "./TimeSignature";

/** The text in which stored practices carry a bar. */
export const getBase64EncodedBarJSON = (bar: Bar): string => encodeBase64(JSON.stringify(bar));

/**
 * Whoever reads a text catches the error of a damaged one. `timeSignature` stands for a meter that the text names but no
 * shared one equals, as in a bar of eleven quarters.
 */
export const getBarFromBase64EncodedJSON = (text: string, timeSignature?: TimeSignature): Bar =>
  Bar.fromJSON(decodeBase64(text), timeSignature);
