/*
 * Puts together the settings page of one app from rows that are partly made here and partly shared
 * with other modules. The rows made here are described by a settings key and text keys, and the
 * factories turn them into components. SettingSection then renders each list in its given order
 * and hands the app to every row. While the page is mounted it also holds the resources for
 * previewing rhythm sounds.
 */
import { useEffect } from "react";
import { RhythmSoundBankPreview } from "../../audio/RhythmSoundBankPreview";
import { AppId } from "../../core/AppId";
import { TwoVoiceLayout } from "../../core/choices/TwoVoiceLayout";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { SoundBankLoadingGate } from "../../frame/SoundBankLoadingGate";
import { AccountSections } from "./rows/AccountSections";
import { ExcludedMidiInputsSetting } from "./rows/ExcludedMidiInputsSetting";
import { ResetCustomDrillsOption, ResetScoresAndStarsOption, ResetTutorialsOption } from "./rows/resetOptions";
import {
  FirstVoiceSoundBankSetting,
  InstrumentSoundBankSetting,
  MetronomeSoundBankSetting,
  SecondVoiceSoundBankSetting,
} from "./rows/rhythmSoundRows";
import { selectRow, switchRow } from "./rows/settingRows";
import { DisplayStyleSetting, MidiEnabledSetting } from "./rows/sharedRows";
import { VolumeModifiersSetting } from "./rows/VolumeModifiersSetting";
import { SettingSection } from "./SettingSection";
import { SettingsLayout } from "./SettingsLayout";

/**
 * Each option pairs a layout with the key of its label. Like the other rows here it is made once,
 * outside the component: a row made during rendering would be a new component type each time, and
 * React would mount it afresh and lose its state.
 */
const TwoVoiceLayoutSetting = selectRow({
  key: "twoVoiceLayout",
  title: "pref_title_two_voice_layout",
  options: [
    [TwoVoiceLayout.topRight_bottomLeft, "pref_two_voice_layout_right_left"],
    [TwoVoiceLayout.topLeft_bottomRight, "pref_two_voice_layout_left_right"],
  ],
});

/**
 * Besides its title, this row names one text for each position of the switch.
 */
const CheckForDurationInDictationsSetting = switchRow({
  key: "checkForDurationInDictations",
  title: "pref_title_check_for_duration_in_dictations",
  on: "pref_check_for_duration_in_dictations_enabled",
  off: "pref_check_for_duration_in_dictations_disabled",
});

/**
 * The texts for on and off can be left out, as here and for the stereo sound, which have a title
 * only.
 */
const CountOffInDictationsSetting = switchRow({
  key: "countOffInDictations",
  title: "pref_title_count_off_in_dictations",
});

const AbbreviatedCountOffSetting = switchRow({
  key: "abbreviatedCountOff",
  title: "pref_title_abbreviated_count_off",
  on: "pref_abbreviated_count_off_enabled",
  off: "pref_abbreviated_count_off_disabled",
});

const StereoSoundSetting = switchRow({ key: "stereoSound", title: "pref_title_stereo_sound" });

export function KivSettings() {
  useAppRoute();
  // The empty list of dependencies ties the resources to the visit: they are set up after the page
  // is mounted and released when it is left. Both calls belong together, so a change to one needs
  // its counterpart in the other.
  useEffect(() => {
    RhythmSoundBankPreview.initResources();
    return () => RhythmSoundBankPreview.releaseResources();
  }, []);
  // As a constant this has the type of the one app and not of AppId as a whole. SettingSection
  // infers its App from it and checks the rows against that, so a wider type here would reject
  // rows made for this app alone.
  const app = AppId.KIV;
  // The gate surrounds all the sections, not just the audio one, so whatever it holds back applies
  // to the whole content of the page.
  return (
    <SettingsLayout app={app}>
      <SoundBankLoadingGate>
        <SettingSection
          app={app}
          title="pref_header_general"
          rows={[
            DisplayStyleSetting,
            TwoVoiceLayoutSetting,
            CheckForDurationInDictationsSetting,
            CountOffInDictationsSetting,
            AbbreviatedCountOffSetting,
            MidiEnabledSetting,
            ExcludedMidiInputsSetting,
          ]}
        />
        <SettingSection
          app={app}
          title="pref_header_audio"
          rows={[
            MetronomeSoundBankSetting,
            InstrumentSoundBankSetting,
            FirstVoiceSoundBankSetting,
            SecondVoiceSoundBankSetting,
            StereoSoundSetting,
            VolumeModifiersSetting,
          ]}
        />
        <AccountSections app={app} />
        <SettingSection
          app={app}
          title="pref_header_reset"
          rows={[ResetTutorialsOption, ResetScoresAndStarsOption, ResetCustomDrillsOption]}
        />
      </SoundBankLoadingGate>
    </SettingsLayout>
  );
}
