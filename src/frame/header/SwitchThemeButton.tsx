import { useStore } from "zustand";
import { languages } from "../../core/texts/Language";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { ThemePreference } from "../../core/theme/ThemePreference";
import { TransientStore } from "../../core/stores/TransientStore";
import { useTexts } from "../useTexts";
import { HeaderButton } from "./HeaderButton";
import { ThemeIcon } from "./headerIcons";

export function SwitchThemeButton() {
  const { getString, formatString } = useTexts();
  const language = useStore(SettingsStore, (state) => state.general.language);
  const isDark = useStore(TransientStore, (state) => state.theme === ThemeMode.Dark);
  const otherTheme = getString(isDark ? "pref_theme_light" : "pref_theme_dark", "settings");
  // It comes to stand inside a sentence.
  const theme = otherTheme.toLocaleLowerCase(languages[language].code);
  const switchTheme = () => {
    const value = isDark ? ThemePreference.Light : ThemePreference.Dark;
    SettingsStore.dispatch({ type: "SetValue", payload: { key: "theme", value } });
  };
  return (
    <HeaderButton tooltip={formatString("switch_theme", "web", { theme })} onClick={switchTheme}>
      <ThemeIcon />
    </HeaderButton>
  );
}
