import useMediaQuery from "@mui/material/useMediaQuery";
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
  // The system's palette for high contrast decides on the theme, and the button would do nothing.
  if (useMediaQuery("(forced-colors: active)")) return null;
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
