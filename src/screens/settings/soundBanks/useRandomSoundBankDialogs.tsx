import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import type { ClassicApp } from "../../../audio/currentSoundBank";
import { randomSoundBankOncePerDrill, type ClassicSoundBank } from "../../../core/ClassicSoundBank";
import { sleep } from "../../../core/utils/time";
import { useTexts } from "../../../frame/useTexts";
import { nextDialogDelayMs, useConfirmDialog } from "../../../frame/dialogs/useConfirmDialog";
import { useExclusionDialog } from "../useExclusionDialog";
import { useSetting } from "../useSetting";
import { getClassicSoundBankFullName } from "./soundBankNames";

/** Gives the way to ask which instruments take turns, and then how often. */
export function useRandomSoundBankDialogs(app: ClassicApp, available: readonly ClassicSoundBank[]) {
  const { getString } = useTexts(app);
  const [excluded, setExcluded] = useSetting(app, "randomExcludedSoundBanks");
  const askForExclusions = useExclusionDialog(app);
  const askForFrequency = useRandomSoundBankFrequencyDialog(app);
  return async () => {
    const unwanted = await askForExclusions({
      title: getString("sound_bank_random_select", "sound_banks"),
      items: available,
      getLabel: getClassicSoundBankFullName,
      isExcluded: (bank) => excluded.includes(bank),
    });
    if (!unwanted) return;
    setExcluded(unwanted);
    await sleep(nextDialogDelayMs);
    await askForFrequency();
  };
}

function useRandomSoundBankFrequencyDialog(app: ClassicApp) {
  const { getString, formatString } = useTexts(app);
  const [frequency, setFrequency] = useSetting(app, "randomSoundBankFrequency");
  const confirm = useConfirmDialog(app);
  const describe = (questions: number) => {
    if (questions === 1) return getString("sound_bank_random_frequency_question", "sound_banks");
    if (questions === randomSoundBankOncePerDrill) return getString("sound_bank_random_frequency_drill", "sound_banks");
    return formatString("sound_bank_random_frequency_question_X", "sound_banks", { number_of_questions: questions });
  };
  return async () => {
    let chosen = frequency;
    const title = getString("sound_bank_random_frequency_select", "sound_banks");
    const content = (
      <RadioGroup aria-label={title} defaultValue={frequency} onChange={(_, value) => (chosen = Number(value))}>
        {[1, 4, 6, 8, randomSoundBankOncePerDrill].map((questions) => (
          <FormControlLabel key={questions} value={questions} label={describe(questions)} control={<Radio />} />
        ))}
      </RadioGroup>
    );
    if (await confirm({ title, content })) setFrequency(chosen);
  };
}
