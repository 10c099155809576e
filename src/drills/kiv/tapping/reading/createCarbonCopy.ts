/*
 * Turns the staves of a finished classic run into a custom drill, and describes it by the text of
 * the original drill and the moment of playing.
 */
import i18next from "i18next";
import { AppId } from "../../../../core/AppId";
import { DrillMode } from "../../../../core/DrillMode";
import { getTexts } from "../../../../core/texts/getTexts";
import type { Staff } from "../../../../music/staff/Staff";
import { CustomDrill } from "../../../custom/CustomDrill";
import { CustomDrillTextMode } from "../../../custom/CustomDrillTextMode";
import type { DrillContentProps } from "../../../DrillProps";
import { getKivDrillText } from "../../../kiv_catalogue/getKivDrillText";
import { DrillConfig } from "../../../rhythm/DrillConfig";

/** A custom drill that asks for exactly the staves that were played. Only classic drills have one. */
export function createCarbonCopy(
  props: DrillContentProps,
  config: DrillConfig,
  staves: readonly Staff[],
  playedOn: Date,
): CustomDrill | undefined {
  if (props.type !== DrillMode.Classic) return undefined;
  // The round trip through JSON gives a config of its own, so that setting the questions leaves
  // the config of the run as it was.
  const copiedConfig = DrillConfig.fromJSON(JSON.stringify(config));
  // One question for each staff, in the order of playing. With two voices, its list holds the bars
  // of both.
  copiedConfig.questions = staves.map((staff) => staff.getBars());
  const copy = new CustomDrill(AppId.KIV, props.drillType);
  copy.setDrillConfig(copiedConfig);
  copy.setProperty("name", CustomDrillTextMode.Automatic);
  copy.setProperty("description", CustomDrillTextMode.Custom);
  copy.setCustomDescription(describe(props.level, props.chapter, props.drill, playedOn));
  return copy;
}

/**
 * Level 2, chapter 3, drill 4 becomes "2.3.4". Date and time follow the language of the app, to
 * the minute, so two copies within one minute read alike.
 */
function describe(level: number, chapter: number, drill: number, playedOn: Date): string {
  const { formatString } = getTexts(AppId.KIV);
  const day = playedOn.toLocaleDateString(i18next.language, { year: "numeric", month: "short", day: "numeric" });
  const time = playedOn.toLocaleTimeString(i18next.language, { hour: "numeric", minute: "numeric" });
  const origin = formatString("carbon_copy_custom_drill_description", "custom_drills", {
    drill: [level, chapter, drill].join("."),
    date: `${day} ${time}`,
  });
  return `${getKivDrillText(level, chapter, drill)} ${origin}`;
}
