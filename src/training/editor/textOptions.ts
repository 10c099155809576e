import { isBlank } from "../../../protocol/isBlank";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import { CustomDrillTextMode } from "../../drills/custom/CustomDrillTextMode";

const { None, Automatic, Custom } = CustomDrillTextMode;

/** The texts that a drill gets if the user writes none, in plain text. */
export interface AutomaticTexts {
  automaticName: string;
  automaticDescription: string;
}

/** The name and the description of a drill: how each is made, and what stands in its field. */
export interface TextOptions extends AutomaticTexts {
  name: CustomDrillTextMode;
  nameFieldValue: string;
  description: CustomDrillTextMode;
  descriptionFieldValue: string;
}

export function readTextOptions(drill: CustomDrill, automatic: AutomaticTexts, isInProgram: boolean): TextOptions {
  const name: CustomDrillTextMode = drill.getProperty("name", Automatic);
  const description: CustomDrillTextMode = drill.getProperty("description", isInProgram ? Automatic : None);
  const typedDescription = description === Custom ? drill.getCustomDescription() : "";
  return {
    ...automatic,
    name,
    nameFieldValue: (name === Custom && drill.getCustomName()) || automatic.automaticName,
    description,
    descriptionFieldValue: description === Automatic ? automatic.automaticDescription : typedDescription,
  };
}

/** The modes follow what is typed, and the fields follow the modes. `automatic` is of the drill as it is now. */
export function constrainTextOptions(options: TextOptions, automatic: AutomaticTexts, changed?: PropertyKey): void {
  if (changed === "nameFieldValue")
    options.name = options.nameFieldValue === options.automaticName ? Automatic : Custom;
  if (changed === "descriptionFieldValue") options.description = getDescriptionMode(options);
  Object.assign(options, automatic);
  if (options.name === Automatic) options.nameFieldValue = options.automaticName;
  if (options.description === Automatic) options.descriptionFieldValue = options.automaticDescription;
  if (options.description === None) options.descriptionFieldValue = "";
}

/** Goes by the fields: who chooses "custom" and types nothing keeps an automatic text. */
export function applyTextOptions(options: TextOptions, drill: CustomDrill): void {
  const { nameFieldValue, descriptionFieldValue } = options;
  const isNamed = nameFieldValue !== options.automaticName && !isBlank(nameFieldValue);
  drill.setProperty("name", isNamed ? Custom : Automatic);
  drill.setCustomName(isNamed ? nameFieldValue : "");
  const description = getDescriptionMode(options);
  drill.setProperty("description", description);
  drill.setCustomDescription(description === Custom ? descriptionFieldValue : "");
}

function getDescriptionMode({ descriptionFieldValue, automaticDescription }: TextOptions): CustomDrillTextMode {
  if (isBlank(descriptionFieldValue)) return None;
  return descriptionFieldValue === automaticDescription ? Automatic : Custom;
}
