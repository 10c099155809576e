import Collapse from "@mui/material/Collapse";
import Divider from "@mui/material/Divider";
import { Fragment } from "react";
import { AppId } from "../../../core/AppId";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { practiceTempo } from "../../../drills/kiv/freePractice/FreePracticeConfiguration";
import type {
  FreePracticeRun,
  FreePracticeSound,
  FreePracticeSwitch,
} from "../../../drills/kiv/freePractice/FreePracticeRun";
import { SwitchOption } from "../../../frame/options/SwitchOption";
import { useTexts } from "../../../frame/useTexts";
import { SoundRows } from "../SoundRows";
import { TempoRow } from "../TempoRow";

/** The settings for how the staves are played. */
export function FreePracticeSettings({ run, theme }: { run: FreePracticeRun; theme: ThemeMode }) {
  const { getString } = useTexts(AppId.KIV);
  const { configuration } = run;
  const sounds: readonly FreePracticeSound[] = configuration.twoVoices
    ? ["metronome", "instrument1", "instrument2"]
    : ["metronome", "instrument"];
  const switchFor = (name: FreePracticeSwitch, title: string, description?: string) => (
    <SwitchOption
      title={title}
      description={description}
      smallerDescription
      value={configuration[name]}
      onChange={(isOn) => run.setSwitch(name, isOn)}
    />
  );
  return (
    <div className="FreePractice__Settings">
      <Divider />
      <TempoRow
        tempo={configuration.tempo}
        min={practiceTempo.min}
        max={practiceTempo.max}
        theme={theme}
        onChange={(tempo) => run.setTempo(tempo)}
      />
      <SwitchOption
        title={getString("free_practice_options_two_voices", "free_practice")}
        value={configuration.twoVoices}
        onChange={(isOn) => run.setTwoVoices(isOn)}
      />
      {switchFor("loop", getString("free_practice_options_loop", "free_practice"))}
      <SwitchOption
        title={getString("custom_drill_swing_eighths_title", "custom_drills")}
        value={configuration.swingEighths}
        onChange={(isOn) => run.setSwingEighths(isOn)}
      />
      {switchFor(
        "multipleTimeSignatures",
        getString("free_practice_options_multiple_time_signatures", "free_practice"),
        getString("free_practice_options_multiple_time_signatures_desc", "free_practice"),
      )}
      {switchFor("countOff", getString("free_practice_options_count_off", "free_practice"))}
      <Collapse in={configuration.countOff}>
        {switchFor("abbreviatedCountOff", getString("pref_title_abbreviated_count_off", "settings"))}
      </Collapse>
      {sounds.map((sound) => (
        <Fragment key={sound}>
          <Divider />
          <SoundRows
            sound={sound}
            soundBank={configuration[sound]}
            volume={configuration[`${sound}Volume`]}
            onSoundBankChange={(codeName) => run.setSoundBank(sound, codeName)}
            onVolumeChange={(volume) => run.setVolume(sound, volume)}
            onVolumeCommitted={() => run.save()}
          />
        </Fragment>
      ))}
    </div>
  );
}
