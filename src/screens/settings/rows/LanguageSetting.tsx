import { useStore } from "zustand";
import { changeLanguage } from "../../../app/changeLanguage";
import { AppUtils } from "../../../core/AppUtils";
import { translationSiteUrl } from "../../../core/build";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { Language } from "../../../core/texts/Language";
import { SelectOption } from "../../../frame/options/SelectOption";
import { useTexts } from "../../../frame/useTexts";

interface OfferedLanguage {
  value: Language;
  /** In the language itself, so that it is found from any other. */
  label: string;
}

const languages: readonly OfferedLanguage[] = [
  { value: Language.English, label: "English" },
  { value: Language.EnglishGB, label: "English (crotchets, quavers, …)" },
  { value: Language.French, label: "Français" },
  { value: Language.German, label: "Deutsch" },
  { value: Language.Dutch, label: "Nederlands" },
  { value: Language.Italian, label: "Italiano" },
  { value: Language.SpanishSpain, label: "Español (España)" },
  { value: Language.Spanish, label: "Español (América Latina)" },
  { value: Language.PortugueseBrazil, label: "Português (Brasil)" },
  { value: Language.Indonesian, label: "Indonesia" },
  { value: Language.Norwegian, label: "Norsk bokmål" },
  { value: Language.Polish, label: "Polski" },
  { value: Language.Russian, label: "Русский" },
  { value: Language.Ukrainian, label: "Українська" },
];

export function LanguageSetting() {
  const { getString, formatString } = useTexts();
  const language = useStore(SettingsStore, (state) => state.general.language);
  const offered = languages.find(({ value }) => value === language);
  const isEnglish = language === Language.English || language === Language.EnglishGB;
  const site = isEnglish && translationSiteUrl && AppUtils.getLink(translationSiteUrl);

  return (
    <SelectOption
      title={getString("pref_title_language", "settings")}
      description={site && formatString("pref_language_help_us_translate_the_app", "settings", { site })}
      value={offered?.value}
      values={languages}
      onChange={(chosen) => void changeLanguage(chosen)}
    />
  );
}
