/** A setting, and the value that the user has given it. */
type Choice = readonly [key: PropertyKey, value: unknown];

/**
 * What the user has chosen among settings that give way to each other. All others follow from the choices and from the
 * values at the start, so that one that has given way comes back with the other: a slider passes many values before it is
 * where the user wants it.
 */
export class SettingChoices<Settings extends object> {
  /** The last choice is the last one. */
  private readonly choices = new Map<PropertyKey, unknown>();

  constructor(
    /** The values at the start, of which some may follow the choices. */
    private readonly getStart: (choices: ReadonlyMap<PropertyKey, unknown>) => Settings,
    /** Makes the other settings give way to the one that has just been changed. */
    private readonly constrain: (settings: Settings, changed: PropertyKey) => void,
  ) {}

  /** Returns what all settings come to. */
  choose(key: PropertyKey, value: unknown): Settings {
    this.choices.delete(key);
    const withoutIt = this.settle();
    // Back at the value that it has without a choice, the setting is as free as before.
    if (read(withoutIt, key) === value) return withoutIt;
    this.choices.set(key, value);
    const settings = this.settle();
    const granted = read(settings, key);
    return granted === value ? settings : this.choose(key, granted);
  }

  /** The last choice holds, and each earlier one as far as the later ones let it. */
  private settle(): Settings {
    const kept: Choice[] = [];
    for (const [key, value] of [...this.choices].reverse()) {
      kept.unshift([key, read(this.applyInTurn([[key, value], ...kept]), key)]);
    }
    return this.applyInTurn(kept);
  }

  private applyInTurn(choices: readonly Choice[]): Settings {
    let settings = this.getStart(this.choices);
    for (const [key, value] of choices) {
      if (read(settings, key) === value) continue;
      settings = { ...settings, [key]: value };
      this.constrain(settings, key);
    }
    return settings;
  }
}

const read = (settings: object, key: PropertyKey): unknown => settings[key as keyof typeof settings];
