import * as canvas from "./canvas";
import * as chance from "./chance";
import * as checksum from "../../../protocol/checksum";
import * as cipher from "./cipher";
import * as lists from "./lists";
import * as numbers from "./numbers";
import * as paths from "./paths";
import * as requests from "./requests";
import * as texts from "./texts";
import * as time from "./time";
import * as titleLines from "./titleLines";

/** The small tools that every part of the program uses, each in the file of its subject. */
export const Utils = {
  ...canvas,
  ...chance,
  ...checksum,
  ...cipher,
  ...lists,
  ...numbers,
  ...paths,
  ...requests,
  ...texts,
  ...time,
  ...titleLines,
};
