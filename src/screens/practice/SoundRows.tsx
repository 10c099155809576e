import { useId } from "react";
import { AppId } from "../../core/AppId";
import {
  getInstrumentSoundBankSelectValues,
  getMetronomeSoundBankSelectValues,
} from "../../drills/kiv/soundBankChoices";
import { SelectOption } from "../../frame/options/SelectOption";
import { useTexts } from "../../frame/useTexts";
import { VolumeRow } from "./VolumeRow";

const titleKeys = {
  metronome: "free_practice_options_metronome",
  instrument: "free_practice_options_instrument",
  instrument1: "free_practice_options_instrument1",
  instrument2: "free_practice_options_instrument2",
} as const;

interface SoundRowsProps {
  sound: keyof typeof titleKeys;
  /** Its code name. */
  soundBank: string;
  /** From 0 to 1. */
  volume: number;
  onSoundBankChange: (soundBank: string) => void;
  /** While the thumb moves. */
  onVolumeChange: (volume: number) => void;
  /** When it is let go: the time to store the volume. */
  onVolumeCommitted: () => void;
}

/** The settings for the sound and the volume of the metronome or a voice. */
export function SoundRows(props: SoundRowsProps) {
  const { sound, soundBank, volume, onSoundBankChange, onVolumeChange, onVolumeCommitted } = props;
  const { getString } = useTexts(AppId.KIV);
  const titleId = useId();
  const getValues = sound === "metronome" ? getMetronomeSoundBankSelectValues : getInstrumentSoundBankSelectValues;
  return (
    // The group tells those who do not see it whose volume this is.
    <div role="group" aria-labelledby={titleId}>
      <SelectOption
        title={<span id={titleId}>{getString(titleKeys[sound], "free_practice")}</span>}
        value={soundBank}
        values={getValues(getString)}
        noBottomPadding
        onChange={onSoundBankChange}
      />
      <VolumeRow volume={volume} onChange={onVolumeChange} onChangeCommitted={onVolumeCommitted} />
    </div>
  );
}
