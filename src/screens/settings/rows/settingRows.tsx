import { useStore } from "zustand";
import { SettingsStore, type Settings } from "../../../core/stores/SettingsStore";
import type { TextKey } from "../../../core/texts/TextKey";
import { SelectOption } from "../../../frame/options/SelectOption";
import { SwitchOption } from "../../../frame/options/SwitchOption";
import { useTexts } from "../../../frame/useTexts";
import type { SettingRow } from "../SettingSection";
import { useSetting, type AppSettings, type AppWith } from "../useSetting";

// Most rows do nothing but show one setting and write it, and are made here from a few lines that describe them.

type KeyOf<Value> = { [Key in keyof AppSettings]: AppSettings[Key] extends Value ? Key : never }[keyof AppSettings];

interface RowDescription<Key> {
  key: Key;
  title: TextKey<"settings">;
  /** Always enabled when absent. */
  isEnabled?: (settings: Settings) => boolean;
}

interface SwitchDescription<Key> extends RowDescription<Key> {
  /** The texts under the title in each position; "Enabled" and "Disabled" when absent. */
  on?: TextKey<"settings">;
  off?: TextKey<"settings">;
}

interface SelectDescription<Key extends keyof AppSettings> extends RowDescription<Key> {
  options: readonly (readonly [value: AppSettings[Key], label: TextKey<"settings">])[];
  /** Called when the new value is stored. */
  onChanged?: (app: AppWith<Key>) => void;
}

const always = () => true;

export function switchRow<Key extends KeyOf<boolean>>(row: SwitchDescription<Key>): SettingRow<AppWith<Key>> {
  const { key, title, on = "pref_enabled", off = "pref_disabled", isEnabled = always } = row;
  return function SwitchSetting({ app }) {
    const { getString } = useTexts(app);
    const [value, setValue] = useSetting<KeyOf<boolean>>(app, key);
    const disabled = !useStore(SettingsStore, isEnabled);
    return (
      <SwitchOption
        title={getString(title, "settings")}
        description={getString(value ? on : off, "settings")}
        value={value}
        disabled={disabled}
        onChange={setValue}
      />
    );
  };
}

export function selectRow<Key extends KeyOf<number | boolean>>(row: SelectDescription<Key>): SettingRow<AppWith<Key>> {
  const { key, title, options, isEnabled = always, onChanged } = row;
  return function SelectSetting({ app }) {
    const { getString } = useTexts(app);
    const [stored, setValue] = useSetting(app, key);
    const disabled = !useStore(SettingsStore, isEnabled);
    // The select deals in places of the list, as it cannot hold a boolean.
    const place = options.findIndex(([value]) => value === stored);
    const choose = (chosen: number) => {
      setValue(options[chosen]![0]);
      onChanged?.(app);
    };
    return (
      <SelectOption
        title={getString(title, "settings")}
        value={place < 0 ? undefined : place}
        values={options.map(([, label], value) => ({ value, label: getString(label, "settings") }))}
        disabled={disabled}
        onChange={choose}
      />
    );
  };
}
