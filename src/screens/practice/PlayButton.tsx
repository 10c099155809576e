import { AppId } from "../../core/AppId";
import { AppButtonType } from "../../core/theme/AppButtonType";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { LoopPlayer } from "../../drills/kiv/LoopPlayer";
import { AppButton } from "../../frame/AppButton";
import { useTexts } from "../../frame/useTexts";

/** Starts and stops what is practised. */
export function PlayButton({ player, theme }: { player: LoopPlayer; theme: ThemeMode }) {
  const { getString } = useTexts(AppId.KIV);
  return (
    <AppButton
      buttonType={AppButtonType.Green}
      theme={theme}
      minWidth={120}
      height={44}
      disabled={!player.isReady}
      onClick={() => player.toggle()}
    >
      {getString(player.isPlaying ? "free_practice_button_stop" : "free_practice_button_play", "free_practice")}
    </AppButton>
  );
}
