import { useStore } from "zustand";
import { TransientStore } from "../core/stores/TransientStore";
import { formatPercent } from "../core/texts/formatNumbers";
import { useTexts } from "./useTexts";

/** Tells how much of the sound banks is there. */
export function useSoundBankProgress() {
  const percent = useStore(TransientStore, (state) =>
    Math.floor(state.soundBankManagerDownloadProgress.global.percentageEstimate * 100),
  );
  const { getString } = useTexts();
  return { text: getString("downloading_audio_data", "web"), progress: formatPercent(percent) };
}
