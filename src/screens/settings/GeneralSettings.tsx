/*
 * Shows the settings that do not depend on one app, with a hint on the zoom shortcuts below them.
 * The theme is read from the settings store and a choice is dispatched back to it, so the select
 * follows the store and not a state of its own.
 */
import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { getKeyboardShortcutString, KeyModifier } from "../../core/KeyboardShortcut";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { ThemePreference } from "../../core/theme/ThemePreference";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { AppCallout } from "../../frame/options/AppCallout";
import { SelectOption } from "../../frame/options/SelectOption";
import { useTexts } from "../../frame/useTexts";
import { LanguageSetting } from "./rows/LanguageSetting";
import { SettingSection } from "./SettingSection";
import { SettingsLayout } from "./SettingsLayout";

/**
 * Takes no app, unlike the type of a row allows for, and so asks for its texts without one.
 */
function ThemeSetting() {
  const { getString } = useTexts();
  const theme = useStore(SettingsStore, (state) => state.general.theme);
  return (
    <SelectOption
      title={getString("pref_title_theme", "settings")}
      value={theme}
      values={[
        { value: ThemePreference.Light, label: getString("pref_theme_light", "settings") },
        { value: ThemePreference.Dark, label: getString("pref_theme_dark", "settings") },
        { value: ThemePreference.FollowSystem, label: getString("pref_theme_follow_system", "settings") },
      ]}
      onChange={(value) => SettingsStore.dispatch({ type: "SetValue", payload: { key: "theme", value } })}
    />
  );
}

/**
 * Gives markup in a string and not an element, because it is filled into a translated sentence,
 * where each language can put the shortcut in its own place.
 */
const withCtrl = (key: string) =>
  `<code class="shortcut">${getKeyboardShortcutString({ key, modifiers: [KeyModifier.Ctrl] })}</code>`;

/** The settings that hold for all three apps. */
export function GeneralSettings() {
  useAppRoute();
  const { formatString } = useTexts();
  // The names of these fields have to match the placeholders in the text.
  const zoomHint = formatString("info_zoom_shortcuts", "web", {
    zoom_in_shortcut: withCtrl("+"),
    zoom_out_shortcut: withCtrl("-"),
    reset_zoom_shortcut: withCtrl("0"),
  });
  // The section needs an app for its title and its rows, so one is named although the settings
  // hold for all. The layout, by contrast, is given none.
  return (
    <SettingsLayout>
      <SettingSection app={AppId.ZAV} title="pref_header_general" rows={[LanguageSetting, ThemeSetting]} />
      <AppCallout text={zoomHint} fullWidth />
    </SettingsLayout>
  );
}
