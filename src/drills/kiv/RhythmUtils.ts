import { getRhythmDisplayStyle } from "../../music/notation/getDisplayStyle";
import { getClassVariable } from "../../music/rhythm/getClassVariable";
import * as drillTypes from "../../music/rhythm/rhythmDrillTypes";
import * as staffRatio from "../../music/rhythm/staffRatio";
import * as textForms from "../../music/rhythm/textForms";
import * as soundBankChoices from "./soundBankChoices";
import { getTimeSignatureButtonSelectedBackgroundColor } from "./timeSignatureButtonColor";

/** What the screens of the rhythm app share. This file only gathers it; each rule has its own. */
export const RhythmUtils = {
  ...drillTypes,
  ...staffRatio,
  ...textForms,
  ...soundBankChoices,
  getDisplayStyle: getRhythmDisplayStyle,
  getClassVariable,
  getTimeSignatureButtonSelectedBackgroundColor,
};
