import CircularProgress from "@mui/material/CircularProgress";
import { useId } from "react";
import { useStore } from "zustand";
import { App } from "../../../app/App";
import { getAudioEngineSampleRate } from "../../../audio/audioEngines";
import { ClassicSoundBanks } from "../../../audio/banks/ClassicSoundBanks";
import type { ClassicApp } from "../../../audio/currentSoundBank";
import { SoundBankPreviewPlayer } from "../../../audio/SoundBankPreviewPlayer";
import { getImageUrl } from "../../../core/appPaths";
import { ClassicSoundBank } from "../../../core/ClassicSoundBank";
import { displaySnack } from "../../../core/snacks";
import type { DownloadProgress } from "../../../core/stores/SoundBankDownloadProgress";
import { TransientStore } from "../../../core/stores/TransientStore";
import { formatFraction } from "../../../core/texts/formatNumbers";
import { AppButtonType } from "../../../core/theme/AppButtonType";
import { Colors } from "../../../core/theme/Colors";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { AppButton } from "../../../frame/AppButton";
import { useTexts } from "../../../frame/useTexts";
import { getClassicSoundBankDesc, getClassicSoundBankFullName } from "./soundBankNames";
import "./SoundBankCard.css";

interface SoundBankCardProps {
  app: ClassicApp;
  bank: ClassicSoundBank;
  theme: ThemeMode;
}

const buttonWidth = 132;

/** One instrument, to be heard, fetched or removed. */
export function SoundBankCard({ app, bank, theme }: SoundBankCardProps) {
  const { getString, formatString } = useTexts(app);
  const titleId = useId();
  const picture = getImageUrl(`sound_banks/${ClassicSoundBanks.getCodeName(bank)}.jpg`);
  const size = ClassicSoundBanks.getFileSizeAsMB(bank, getAudioEngineSampleRate(), 1);
  const preview = async () => {
    if (await SoundBankPreviewPlayer.previewSoundBank(bank)) return;
    displaySnack(getString("sound_bank_preview_unavailable", "sound_banks"));
  };
  return (
    <section className={`SoundBankCard SoundBankCard--${theme}`} aria-labelledby={titleId}>
      <img className="SoundBankCard__Image" src={picture} alt="" width="270" height="180" />
      <div className="SoundBankCard__Content">
        <h2 className="SoundBankCard__Title" id={titleId}>
          {getClassicSoundBankFullName(bank)}
        </h2>
        <p>{getClassicSoundBankDesc(bank)}</p>
        <p className="SoundBankCard__Size">
          {getString("sound_bank_size_desc", "sound_banks")}{" "}
          {formatString("used_space", "sound_banks", { size: formatFraction(size) })}
        </p>
        <div className="SoundBankCard__Buttons">
          <AppButton
            buttonType={AppButtonType.Standard}
            theme={theme}
            minWidth={buttonWidth}
            onClick={() => void preview()}
          >
            {getString("sound_bank_button_preview", "sound_banks")}
          </AppButton>
          {bank !== ClassicSoundBank.Piano && <DownloadButton app={app} bank={bank} theme={theme} />}
        </div>
      </div>
    </section>
  );
}

const actionKeys = {
  queued: "sound_bank_button_queued",
  cancel: "sound_bank_button_cancel",
  delete: "sound_bank_button_delete",
  download: "sound_bank_button_download",
} as const;

/** One button through all states of a bank, so that it keeps the focus of the keyboard. */
function DownloadButton({ app, bank, theme }: SoundBankCardProps) {
  const { getString } = useTexts(app);
  const progress = useStore(TransientStore, (state) => state.soundBankManagerDownloadProgress[bank]!);
  const action = getAction(progress);
  const act = () => {
    if (action === "download") App.getSoundBankManager().enableClassicSoundBank(bank);
    else App.getSoundBankManager().disableClassicSoundBank(bank);
  };
  const buttonType = action === "delete" ? AppButtonType.Red : AppButtonType.Blue;
  return (
    <>
      <AppButton buttonType={buttonType} theme={theme} minWidth={buttonWidth} onClick={act}>
        {getString(actionKeys[action], "sound_banks")}
      </AppButton>
      {(progress.queued || progress.downloading) && (
        <CircularProgress
          aria-label={getString("downloading_audio_data", "web")}
          variant={progress.queued ? "indeterminate" : "determinate"}
          value={progress.percentageEstimate * 100}
          size={32}
          thickness={5}
          enableTrackSlot
          style={{ color: Colors.Common.SuiteBlue }}
        />
      )}
    </>
  );
}

function getAction({ queued, downloading, downloaded, total }: DownloadProgress) {
  if (queued) return "queued";
  if (downloading) return "cancel";
  return total > 0 && downloaded >= total ? "delete" : "download";
}
