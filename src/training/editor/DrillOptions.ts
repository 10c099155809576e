import { buildPlainString } from "../../core/texts/displayMarkup";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { getLastCustomDrill } from "../../drills/custom/lastCustomDrill";
import { getAutomaticDescription, getAutomaticName } from "../describe/describeCustomDrill";
import { rememberChoices } from "./editorMemory";
import { bringIntoRanges, constrainScoringOptions, fitStarLimits } from "./scoringConstraints";
import {
  applyScoringOptions,
  getDefaultScoringOptions,
  readScoringOptions,
  type ProgramScoring,
  type ScoringOptions,
} from "./scoringOptions";
import {
  applyTextOptions,
  constrainTextOptions,
  readTextOptions,
  type AutomaticTexts,
  type TextOptions,
} from "./textOptions";

export type CommonOptions = ScoringOptions & TextOptions;

/** The rules for an app's own options. They are made for one drill, and may go by what its earlier steps chose. */
export interface OwnOptionRules<Own> {
  /** The values that the step opens with. `remembered` holds those last chosen for the drill's type. */
  read(remembered: CustomDrill): Own;
  getDefaults(): Own;
  /** Makes the other options give way to the one that has just been changed, which may be a common one. */
  constrain(options: Own, changed: keyof Own | keyof CommonOptions): void;
  /** `into` is the edited drill, a copy of it, or the remembered drill. */
  apply(options: Own, into: CustomDrill): void;
}

/** The drill's place, as far as its options depend on it. */
interface DrillPlace {
  /** False for a drill that is only being made. */
  readonly isStored: boolean;
  /** None for a quick custom drill. */
  readonly customProgram?: ProgramScoring;
}

/** The options of the editor's last step, an app's own and the common ones. The drill is changed by `apply` alone. */
export class DrillOptions<Own extends object> {
  private readonly drill: CustomDrill;
  private readonly rules: OwnOptionRules<Own>;
  private readonly program?: ProgramScoring;
  private record: Own & CommonOptions;

  constructor(drill: CustomDrill, rules: OwnOptionRules<Own>, place: DrillPlace = { isStored: true }) {
    const program = place.customProgram;
    this.drill = drill;
    this.rules = rules;
    this.program = program;
    const remembered = getLastCustomDrill(drill.app, drill.type);
    const scoring = bringIntoRanges(readScoringOptions(drill, remembered, program), drill);
    // A new drill takes its length from the last one, but its star limits may come from elsewhere.
    if (!place.isStored) fitStarLimits(scoring, drill);
    const settings = { ...rules.read(remembered), ...scoring };
    this.record = { ...settings, ...readTextOptions(drill, this.describe(settings), program !== undefined) };
  }

  /** A new record after every change. */
  get values(): Readonly<Own & CommonOptions> {
    return this.record;
  }

  change<Key extends keyof (Own & CommonOptions)>(key: Key, value: (Own & CommonOptions)[Key]): void {
    if (this.record[key] === value) return;
    const record = { ...this.record, [key]: value };
    this.rules.constrain(record, key);
    constrainScoringOptions(record, key, this.drill);
    constrainTextOptions(record, this.describe(record), key);
    this.record = record;
  }

  /** Resets all options but the texts that the user has typed. */
  reset(): void {
    const record = {
      ...this.record,
      ...this.rules.getDefaults(),
      ...getDefaultScoringOptions(this.drill, this.program),
    };
    constrainTextOptions(record, this.describe(record));
    this.record = record;
  }

  apply(): void {
    this.applySettings(this.record, this.drill);
    applyTextOptions(this.record, this.drill);
  }

  /** For the next new drill of the type. */
  remember(): void {
    rememberChoices(this.drill, (remembered) => this.applySettings(this.record, remembered));
  }

  private applySettings(settings: Own & ScoringOptions, into: CustomDrill): void {
    this.rules.apply(settings, into);
    applyScoringOptions(settings, into, this.program);
  }

  private describe(settings: Own & ScoringOptions): AutomaticTexts {
    const copy = new CustomDrill(this.drill.app, this.drill.getString());
    this.applySettings(settings, copy);
    return {
      automaticName: getAutomaticName(copy),
      automaticDescription: buildPlainString(getAutomaticDescription(copy)),
    };
  }
}
