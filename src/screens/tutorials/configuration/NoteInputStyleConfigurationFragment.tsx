import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { NoteInputStyle } from "../../../core/choices/NoteInputStyle";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { Keyboard } from "../../../frame/noteInput/Keyboard";
import { NoteNameWheel } from "../../../frame/noteInput/NoteNameWheel";
import { useTexts } from "../../../frame/useTexts";
import { ConfigurationChoice } from "./ConfigurationChoice";

/** Asks whether notes are to be named on the wheel or struck on a piano. */
export function NoteInputStyleConfigurationFragment({ onChoose }: { onChoose: (style: NoteInputStyle) => void }) {
  const { getString } = useTexts(AppId.YOSK);
  const theme = useStore(TransientStore, (state) => state.theme);
  const naming = useStore(SettingsStore, (settings) => settings[AppId.YOSK].noteNames);
  const still = { animated: false, disabled: true, theme };
  return (
    <section className="ConfigurationFragment NoteInputStyleConfigurationFragment">
      <h2 className="ConfigurationFragment__Title">
        {getString("configuration_fragment_note_input_style_title", "display_once")}
      </h2>
      <div className="ConfigurationFragment__Choices">
        <ConfigurationChoice
          label={getString("configuration_fragment_note_input_wheel", "display_once")}
          onChoose={() => onChoose(NoteInputStyle.Wheel)}
        >
          <NoteNameWheel language={naming} sizeReduction={0.75} {...still} />
        </ConfigurationChoice>
        <ConfigurationChoice
          label={getString("configuration_fragment_note_input_keyboard", "display_once")}
          onChoose={() => onChoose(NoteInputStyle.Keyboard)}
        >
          <Keyboard width={272} height={272} noteNameLanguage={naming} textSizeReduction={0.8} {...still} />
        </ConfigurationChoice>
      </div>
      <p className="ConfigurationFragment__Footer">
        {getString("configuration_fragment_note_input_more_inputs", "display_once")}
      </p>
    </section>
  );
}
