import { useStore } from "zustand";
import { getImageUrl } from "../../core/appPaths";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { TransientStore } from "../../core/stores/TransientStore";
import { useSoundBankProgress } from "../useSoundBankProgress";
import { HeaderButton } from "./HeaderButton";

const { DownloadingCoreSoundBank, DownloadingAdditionalSoundBank } = SoundBankManagerStatus;

export function SoundBankDownloadIndicator() {
  const status = useStore(TransientStore, (state) => state.soundBankManagerStatus);
  return status === DownloadingCoreSoundBank || status === DownloadingAdditionalSoundBank ? <DownloadButton /> : null;
}

/** Apart, so that no percentage is written while none is shown: the first one has to load the rules of its language. */
function DownloadButton() {
  const { text, progress } = useSoundBankProgress();
  return (
    <HeaderButton tooltip={`${text} ${progress}`}>
      <img src={getImageUrl("download.apng")} alt="" width="24" height="24" />
    </HeaderButton>
  );
}
