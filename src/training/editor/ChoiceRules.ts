import type { CustomDrill } from "../../drills/custom/CustomDrill";
import type { EditorWarning } from "./EditorWarning";

/** The rules by which a step of the editor reads, tests and stores its choice. */
export interface ChoiceRules<Choice> {
  /** The drill's own choice or, where it has made none, that of the remembered drill. */
  read(drill: CustomDrill, remembered: CustomDrill): Choice;
  /** Why the editor cannot go on with this choice. */
  findProblem(choice: Choice, drill: CustomDrill): EditorWarning | undefined;
  /** `into` is the edited drill or the remembered one. */
  apply(choice: Choice, into: CustomDrill): void;
}
