import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { DisplayStyle } from "../../../core/choices/DisplayStyle";
import { TransientStore } from "../../../core/stores/TransientStore";
import { WizardNoteStaffView } from "../../../frame/canvas/WizardNoteStaffView";
import { useTexts } from "../../../frame/useTexts";
import { getNotesDisplayStyle } from "../../../music/notation/getDisplayStyle";
import type { SmallStaffConfig } from "../../../music/noteStaff/layoutSmallStaff";
import { Clef } from "../../../music/pitch/Clef";
import { KeySignature } from "../../../music/pitch/KeySignature";
import { ConfigurationChoice } from "./ConfigurationChoice";

/** Their styles are made once: a staff that gets a new one is painted anew. */
const choices = (
  [
    { setting: DisplayStyle.Modern, label: "pref_display_style_modern" },
    { setting: DisplayStyle.Classic, label: "pref_display_style_classic" },
    { setting: DisplayStyle.Handwritten, label: "pref_display_style_handwritten" },
    { setting: DisplayStyle.Jazz, label: "pref_display_style_jazz" },
  ] as const
).map((choice) => ({ ...choice, style: getNotesDisplayStyle(choice.setting) }));

/** The chord of D major, which shows a clef, sharps, and stems both ways. */
const sample: SmallStaffConfig = {
  clef: Clef.TrebleClef,
  keySignature: KeySignature.DMajor,
  notes: [-1, 1, 3, 6],
  forcedStaffSpacing: 13,
};

/** Asks in which hand the music is to be written. */
export function DisplayStyleConfigurationFragment({ onChoose }: { onChoose: (style: DisplayStyle) => void }) {
  const { getString } = useTexts(AppId.YOSK);
  const theme = useStore(TransientStore, (state) => state.theme);
  return (
    <section className="ConfigurationFragment DisplayStyleConfigurationFragment">
      <h2 className="ConfigurationFragment__Title">
        {getString("configuration_fragment_display_style_title", "display_once")}
      </h2>
      <div className="ConfigurationFragment__Choices">
        {choices.map(({ setting, label, style }) => (
          <ConfigurationChoice key={setting} label={getString(label, "settings")} onChoose={() => onChoose(setting)}>
            <WizardNoteStaffView displayStyle={style} theme={theme} config={sample} />
          </ConfigurationChoice>
        ))}
      </div>
    </section>
  );
}
