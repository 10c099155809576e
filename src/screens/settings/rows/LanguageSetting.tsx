/*
 * Lets the user choose the language of the suite and credits the translators under the title. The
 * language is a general setting, read straight from the settings store, and a choice goes through
 * changeLanguage rather than a plain write.
 */
import { useStore } from "zustand";
import { changeLanguage } from "../../../app/switches";
import { translationSiteUrl } from "../../../core/build";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { getLink } from "../../../core/texts/displayMarkup";
import { Language, languages, offeredLanguages } from "../../../core/texts/Language";
import { SelectOption } from "../../../frame/options/SelectOption";
import { useTexts } from "../../../frame/useTexts";

/**
 * Languages outside offeredLanguages may still have names in the table, but cannot be picked here.
 */
const entries = offeredLanguages.map((value) => ({ value, label: languages[value].name }));

export function LanguageSetting() {
  const { getString, formatString } = useTexts();
  const language = useStore(SettingsStore, (state) => state.general.language);
  // Stays falsy when the build has no translation site, and the texts below then do without the
  // link.
  const site = translationSiteUrl && getLink(translationSiteUrl);

  const describe = () => {
    // English has no translators to name, so both variants invite to help instead, provided there
    // is a site to link to.
    if (language === Language.English || language === Language.EnglishGB) {
      return site && formatString("pref_language_help_us_translate_the_app", "settings", { site });
    }
    const { translators } = languages[language];
    if (!translators) return undefined;
    const credit = formatString("pref_language_translated_by", "settings", { translators });
    return site ? `${credit}<br />${site}` : credit;
  };

  // Latin is passed as undefined, so the select then shows no choice, while the description is
  // still worked out for Latin.
  return (
    <SelectOption
      title={getString("pref_title_language", "settings")}
      description={describe()}
      value={language === Language.Latin ? undefined : language}
      values={entries}
      onChange={(chosen) => void changeLanguage(chosen)}
    />
  );
}
