import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import { useId } from "react";
import { useStore } from "zustand";
import { chooseSoundBank } from "../../../app/switches";
import { ClassicSoundBanks } from "../../../audio/banks/ClassicSoundBanks";
import { getAvailableSoundBanks } from "../../../audio/banks/storedSoundBanks";
import type { ClassicApp } from "../../../audio/currentSoundBank";
import { ClassicSoundBank } from "../../../core/ClassicSoundBank";
import { DataStore } from "../../../core/stores/DataStore";
import { useTexts } from "../../../frame/useTexts";
import { useSetting } from "../useSetting";
import { getClassicSoundBankFullName } from "./soundBankNames";
import { useRandomSoundBankDialogs } from "./useRandomSoundBankDialogs";

const { Random } = ClassicSoundBank;

/** Chooses the instrument of an app. */
export function SoundBanksSpinner({ app }: { app: ClassicApp }) {
  const { getString } = useTexts(app);
  const labelId = useId();
  const [chosen] = useSetting(app, "soundBank");
  const available = getAvailableSoundBanks(app, useStore(DataStore));
  const askForRandomRules = useRandomSoundBankDialogs(app, available);
  const choose = (bank: ClassicSoundBank) => {
    chooseSoundBank(app, bank);
    if (bank === Random) void askForRandomRules();
  };
  return (
    <div className="SoundBanks__Choice">
      <span id={labelId}>{getString("sound_bank_spinner", "sound_banks")}</span>
      <Select
        className="SoundBanks__Spinner"
        variant="standard"
        labelId={labelId}
        value={chosen}
        onChange={(event) => choose(event.target.value)}
      >
        {ClassicSoundBanks.getSoundBankList(app).map((bank) => (
          <MenuItem
            key={bank}
            value={bank}
            className={available.includes(bank) ? "" : "SoundBanksSpinnerItem--unavailable"}
          >
            {getClassicSoundBankFullName(bank)}
          </MenuItem>
        ))}
        {/* Chosen again, it is no change to the select, but it is the way back to the two dialogs. */}
        <MenuItem value={Random} onClick={chosen === Random ? () => choose(Random) : undefined}>
          {getString("sound_bank_random", "sound_banks")}
        </MenuItem>
      </Select>
    </div>
  );
}
