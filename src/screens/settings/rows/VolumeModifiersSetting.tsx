/*
 * Opens a dialog with four volume sliders and plays a preview whenever one is released. The
 * changes gather in a private copy of the app's settings, which the previews read too, so a volume
 * can be heard before it is stored. Confirming writes the values from that copy; leaving the
 * dialog drops it.
 */
import { RhythmSoundBankPreview } from "../../../audio/RhythmSoundBankPreview";
import type { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { ClickableOption } from "../../../frame/options/ClickableOption";
import { SliderOption } from "../../../frame/options/SliderOption";
import { useTexts } from "../../../frame/useTexts";
import { useConfirmDialog } from "../../../frame/dialogs/useConfirmDialog";
import "./VolumeModifiersSetting.css";

/**
 * The const assertion keeps the keys literal, so that indexing the settings with them yields
 * numbers.
 */
const sliders = [
  { key: "metronomeVolumeModifier", title: "pref_title_metronome_sound_bank", twoVoice: false },
  { key: "instrumentVolumeModifier", title: "pref_title_instrument_sound_bank", twoVoice: false },
  { key: "instrument1VolumeModifier", title: "pref_title_two_voice_instrument1_sound_bank", twoVoice: true },
  { key: "instrument2VolumeModifier", title: "pref_title_two_voice_instrument2_sound_bank", twoVoice: true },
] as const;

/** The balance of metronome and instruments. It is tried by ear, and stored only when it is confirmed. */
export function VolumeModifiersSetting({ app }: { app: AppId.KIV }) {
  const { getString } = useTexts(app);
  const confirm = useConfirmDialog(app);
  const title = getString("pref_title_volume_modifiers", "settings");

  const askForVolumes = async () => {
    // A copy, as tryOut assigns to it and the state of the store must not be altered in place. It
    // is taken at every opening, so volumes from a cancelled dialog do not come back.
    const pending = { ...SettingsStore.getState()[app] };
    const tryOut = ({ key, twoVoice }: (typeof sliders)[number], volume: number) => {
      pending[key] = volume;
      // The preview gets all pending values, not just the one that moved. With the first voice set
      // to 0.25 and the second left at 1, both voices are heard in that proportion. The metronome
      // slider has no preview of its own and plays the instrument bank.
      if (twoVoice) RhythmSoundBankPreview.previewTwoVoiceInstrumentSoundBanks(pending);
      else RhythmSoundBankPreview.previewInstrumentSoundBank(pending.instrumentSoundBank, pending);
    };
    // Built once, before the dialog opens: the sliders keep their own position from a default
    // value, and pending is the only record of what was chosen.
    const content = sliders.map((slider) => (
      <div key={slider.key} className="VolumeSlider">
        <SliderOption
          title={getString(slider.title, "settings")}
          defaultValue={pending[slider.key]}
          min={0}
          max={1}
          step={0.001}
          keyStep={0.05}
          noContentPadding
          onChangeCommitted={(volume) => tryOut(slider, volume)}
        />
      </div>
    ));
    if (!(await confirm({ title, content }))) return;
    // Writes all four volumes in one action, including those that were not moved.
    SettingsStore.dispatch({
      type: "SetValues",
      payload: sliders.map(({ key }) => ({ app, key, value: pending[key] })),
    });
  };

  return <ClickableOption title={title} onClick={() => void askForVolumes()} />;
}
