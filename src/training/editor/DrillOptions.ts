import { buildPlainString } from "../../core/texts/displayMarkup";
import { applyDrillEdit } from "../../drills/custom/applyDrillEdit";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { getLastCustomDrill } from "../../drills/custom/lastCustomDrill";
import { getAutomaticDescription, getAutomaticName } from "../describe/describeCustomDrill";
import { rememberChoices } from "./editorMemory";
import { bringIntoRanges, constrainScoringOptions, fitStarLimits } from "./scoringConstraints";
import {
  applyScoringOptions,
  followMelody,
  getDefaultScoringOptions,
  openUsualTimeLimit,
  readScoringOptions,
  type ProgramScoring,
  type ScoringOptions,
} from "./scoringOptions";
import { SettingChoices } from "./SettingChoices";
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
  /** The values that a run takes for options that its drill leaves open, where they are not the defaults. */
  readonly openOptions?: Readonly<Partial<Record<string, number>>>;
  /** The values that the step opens with. `remembered` has those of the options that the drill leaves open. */
  read(remembered: CustomDrill): Own;
  getDefaults(): Own;
  /** Makes the other options give way to the one that has just been changed, which may be a common one. */
  constrain(options: Own, changed: PropertyKey): void;
  /** `into` is the edited drill, a copy of it, or the remembered drill. */
  apply(options: Own, into: CustomDrill): void;
}

type CreateOwnOptionRules<Own> = (drill: CustomDrill) => OwnOptionRules<Own>;

/** The drill's place, as far as its options depend on it. */
interface DrillPlace {
  /** The drill as it was when the editor opened; none for one that is only being made. */
  readonly stored?: CustomDrill;
  /** None for a quick custom drill. */
  readonly customProgram?: ProgramScoring;
}

/** The options of the editor's last step, an app's own and the common ones. The drill is changed by `apply` alone. */
export class DrillOptions<Own extends object> {
  private readonly rules: OwnOptionRules<Own>;
  /** The drill as the step has found it. */
  private readonly opened: string;
  /** All but the texts. */
  private settings: Own & ScoringOptions;
  /** Made since the step has opened, or since the last reset. */
  private choices: SettingChoices<Own & ScoringOptions>;
  private record: Own & CommonOptions;

  constructor(
    private readonly drill: CustomDrill,
    private readonly createRules: CreateOwnOptionRules<Own>,
    private readonly place: DrillPlace = {},
  ) {
    const { stored, customProgram } = place;
    this.rules = createRules(drill);
    this.opened = drill.getString();
    // A stored drill is shown as it is played, whatever has been chosen for another one since.
    const last = getLastCustomDrill(drill.app, drill.type);
    const own = this.rules.read(stored ? this.nameOpenOptions(stored) : last);
    const options = readScoringOptions(this.copyWith(own), customProgram, stored ? undefined : last);
    const scoring = bringIntoRanges(options, drill);
    // A new drill takes its length from the last one, but its star limits may come from elsewhere.
    if (!stored) fitStarLimits(scoring, drill);
    const settings = { ...own, ...scoring };
    this.settings = settings;
    this.choices = this.startFrom(settings);
    this.record = { ...settings, ...readTextOptions(drill, this.describe(settings), customProgram !== undefined) };
  }

  /** A new record after every change. */
  get values(): Readonly<Own & CommonOptions> {
    return this.record;
  }

  change<Key extends keyof (Own & CommonOptions)>(key: Key, value: (Own & CommonOptions)[Key]): void {
    if (this.record[key] === value) return;
    if (key in this.settings) this.settings = this.choices.choose(key, value);
    const record = { ...this.record, [key]: value, ...this.settings };
    constrainTextOptions(record, this.describe(record), key);
    this.record = record;
  }

  /** Resets all options but the texts that the user has typed. */
  reset(): void {
    const own = this.rules.getDefaults();
    this.settings = { ...own, ...getDefaultScoringOptions(this.copyWith(own), this.place.customProgram) };
    this.choices = this.startFrom(this.settings);
    const record = { ...this.record, ...this.settings };
    constrainTextOptions(record, this.describe(record));
    this.record = record;
  }

  apply(): void {
    const { drill, createRules, place } = this;
    // The user may come back from the question whether to save. What was written then may not apply any more.
    drill.setString(this.opened);
    this.write(drill);
    if (!place.stored) return;
    // What the stored drill leaves open stays open, unless the user has changed something.
    const shown = new CustomDrill(drill.app, place.stored.getString());
    new DrillOptions(shown, createRules, place).write(shown);
    drill.setString(applyDrillEdit(shown, drill, place.stored).getString());
  }

  /** For the next new drill of the type. */
  remember(): void {
    rememberChoices(this.drill, (remembered) => this.applySettings(this.record, remembered));
  }

  /** Goes by the stored drill: an option that applies only since an earlier step was changed has its default. */
  private nameOpenOptions(stored: CustomDrill): CustomDrill {
    const named = new CustomDrill(stored.app, stored.type);
    const options = Object.entries(this.createRules(stored).openOptions ?? {});
    for (const [key, value] of options) named.setProperty(key, value ?? []);
    return named;
  }

  private startFrom(settings: Own & ScoringOptions): SettingChoices<Own & ScoringOptions> {
    return new SettingChoices(
      (choices) => followMelody(settings, choices, this.drill),
      (options, changed) => {
        this.rules.constrain(options, changed);
        constrainScoringOptions(options, changed, this.drill);
      },
    );
  }

  private write(into: CustomDrill): void {
    this.applySettings(this.record, into);
    applyTextOptions(this.record, into);
  }

  private applySettings(settings: Own & ScoringOptions, into: CustomDrill): void {
    if (settings.timeLimit === null) openUsualTimeLimit(into);
    this.rules.apply(settings, into);
    applyScoringOptions(settings, into, this.place.customProgram);
  }

  private copyWith(own: Own): CustomDrill {
    const copy = new CustomDrill(this.drill.app, this.drill.getString());
    this.rules.apply(own, copy);
    return copy;
  }

  private describe(settings: Own & ScoringOptions): AutomaticTexts {
    const copy = this.copyWith(settings);
    applyScoringOptions(settings, copy, this.place.customProgram);
    return {
      automaticName: getAutomaticName(copy),
      automaticDescription: buildPlainString(getAutomaticDescription(copy)),
    };
  }
}
