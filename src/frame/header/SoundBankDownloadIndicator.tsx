import { useStore } from "zustand";
import { AppUtils } from "../../core/AppUtils";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { TransientStore } from "../../core/TransientStore";
import { useTexts } from "../useTexts";
import { HeaderButton } from "./HeaderButton";

const { DownloadingCoreSoundBank, DownloadingAdditionalSoundBank } = SoundBankManagerStatus;

export function SoundBankDownloadIndicator() {
  const status = useStore(TransientStore, (state) => state.soundBankManagerStatus);
  const percent = useStore(TransientStore, (state) =>
    Math.floor(state.soundBankManagerDownloadProgress.global.percentageEstimate * 100),
  );
  const { getString } = useTexts();
  if (status !== DownloadingCoreSoundBank && status !== DownloadingAdditionalSoundBank) return null;
  return (
    <HeaderButton tooltip={`${getString("downloading_audio_data", "web")} ${percent}%`}>
      <img src={AppUtils.getImageUrl("download.apng")} alt="" width="24" height="24" />
    </HeaderButton>
  );
}
