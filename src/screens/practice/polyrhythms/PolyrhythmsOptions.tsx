/*
 * Draws the controls for the pulse and the sounds of a polyrhythm. Values are read from the state
 * of the practice and changes are sent back through its methods, with no local state in between.
 * Tempo and the two decomposition switches go through setPulse, each sending just the field that
 * it changes. Volumes are set while they move and saved separately once the change is committed.
 */
import Divider from "@mui/material/Divider";
import { AppId } from "../../../core/AppId";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { PolyrhythmPractice } from "../../../drills/kiv/polyrhythms/PolyrhythmPractice";
import { polyrhythmTempo } from "../../../drills/kiv/polyrhythms/PolyrhythmsState";
import { SwitchOption } from "../../../frame/options/SwitchOption";
import { useTexts } from "../../../frame/useTexts";
import { SoundRows } from "../SoundRows";
import { TempoRow } from "../TempoRow";
import { VolumeRow } from "../VolumeRow";

/** Tempo, decomposition and sounds. */
export function PolyrhythmsOptions({ practice, theme }: { practice: PolyrhythmPractice; theme: ThemeMode }) {
  const { getString } = useTexts(AppId.KIV);
  // Nothing here subscribes to the practice, so a changed value shows up only when the parent
  // renders this component again.
  const { state } = practice;
  // The name of the sound is also the key into the state: "instrument1" reads state.instrument1
  // for the sound bank and state.instrument1Volume for the volume. A new sound therefore needs
  // both fields under matching names.
  const drawSoundRows = (sound: "metronome" | "instrument1" | "instrument2") => (
    <SoundRows
      sound={sound}
      soundBank={state[sound]}
      volume={state[`${sound}Volume`]}
      onSoundBankChange={(codeName) => practice.setSoundBank(sound, codeName)}
      onVolumeChange={(volume) => practice.setVolume(sound, volume)}
      onVolumeCommitted={() => practice.save()}
    />
  );
  // The half decomposition and the volume of the decomposition are drawn only while decomposition
  // is on. Switching it off hides them but sends no change for them, so their values are not reset
  // from here.
  return (
    <div className="Polyrhythms__Options">
      <Divider />
      <TempoRow
        description={getString("polyrhythm_options_tempo_desc", "polyrhythms")}
        tempo={state.tempo}
        min={polyrhythmTempo.min}
        max={polyrhythmTempo.max}
        theme={theme}
        onChange={(tempo) => practice.setPulse({ tempo })}
      />
      <SwitchOption
        title={getString("polyrhythm_options_decomposition", "polyrhythms")}
        description={getString("polyrhythm_options_decomposition_desc", "polyrhythms")}
        smallerDescription
        smallerPadding
        value={state.decomposition}
        onChange={(decomposition) => practice.setPulse({ decomposition })}
      />
      {state.decomposition && (
        <SwitchOption
          title={getString("polyrhythm_options_half_decomposition", "polyrhythms")}
          description={getString("polyrhythm_options_half_decomposition_desc", "polyrhythms")}
          smallerDescription
          smallerPadding
          value={state.halfDecomposition}
          onChange={(halfDecomposition) => practice.setPulse({ halfDecomposition })}
        />
      )}
      <Divider />
      {drawSoundRows("metronome")}
      {state.decomposition && (
        <VolumeRow
          title={getString("polyrhythm_options_volume_decomposition", "polyrhythms")}
          volume={state.decompositionVolume}
          onChange={(volume) => practice.setVolume("decomposition", volume)}
          onChangeCommitted={() => practice.save()}
        />
      )}
      <Divider />
      {drawSoundRows("instrument1")}
      <Divider />
      {drawSoundRows("instrument2")}
    </div>
  );
}
