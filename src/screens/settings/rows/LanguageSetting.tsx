import { useStore } from "zustand";
import { changeLanguage } from "../../../app/switches";
import { translationSiteUrl } from "../../../core/build";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { getLink } from "../../../core/texts/displayMarkup";
import { Language, languages, offeredLanguages } from "../../../core/texts/Language";
import { SelectOption } from "../../../frame/options/SelectOption";
import { useTexts } from "../../../frame/useTexts";

const entries = offeredLanguages.map((value) => ({ value, label: languages[value].name }));

export function LanguageSetting() {
  const { getString, formatString } = useTexts();
  const language = useStore(SettingsStore, (state) => state.general.language);
  const isEnglish = language === Language.English || language === Language.EnglishGB;
  const site = isEnglish && translationSiteUrl && getLink(translationSiteUrl);

  return (
    <SelectOption
      title={getString("pref_title_language", "settings")}
      description={site && formatString("pref_language_help_us_translate_the_app", "settings", { site })}
      value={language === Language.Latin ? undefined : language}
      values={entries}
      onChange={(chosen) => void changeLanguage(chosen)}
    />
  );
}
