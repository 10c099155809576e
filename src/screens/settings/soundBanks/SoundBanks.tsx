import { useStore } from "zustand";
import { getAudioEngineSampleRate } from "../../../audio/audioEngines";
import { ClassicSoundBanks } from "../../../audio/banks/ClassicSoundBanks";
import { getUsedSpaceAsMB } from "../../../audio/banks/storedSoundBanks";
import type { ClassicApp } from "../../../audio/currentSoundBank";
import { getImageUrl } from "../../../core/appPaths";
import { TransientStore } from "../../../core/stores/TransientStore";
import { formatFraction } from "../../../core/texts/formatNumbers";
import { getAppThemedColor } from "../../../core/theme/appColors";
import { ContentLayout } from "../../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../../frame/ContentLayoutTheme";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { SoundBankCard } from "./SoundBankCard";
import "./SoundBanks.css";
import { SoundBanksSpinner } from "./SoundBanksSpinner";

/** The instruments of an app: which one plays, and which are kept on this machine. */
export function SoundBanks({ app }: { app: ClassicApp }) {
  useAppRoute();
  const { getString } = useTexts(app);
  const theme = useStore(TransientStore, (state) => state.theme);
  const header = {
    app,
    title: getString("title_soundbanks", "titles"),
    color: getAppThemedColor(app, theme, "ActionBarDefault"),
    imagePath: getImageUrl("sound_banks.jpg"),
    theme,
  };
  return (
    <ContentLayout app={app} flexibleHeaderProps={header} contentBackground={ContentLayoutTheme.NoCard}>
      <div className={`SoundBanks SoundBanks--${theme}`}>
        <SoundBanksSpinner app={app} />
        <p className="SoundBanks__Text">{getString("sound_bank_desc_text", "sound_banks")}</p>
        <div className="SoundBankCards">
          {ClassicSoundBanks.getSoundBankList(app).map((bank) => (
            <SoundBankCard key={bank} app={app} bank={bank} theme={theme} />
          ))}
        </div>
        <SoundBanksUsedSpace app={app} />
      </div>
    </ContentLayout>
  );
}

function SoundBanksUsedSpace({ app }: { app: ClassicApp }) {
  const { getString, formatString } = useTexts(app);
  const progress = useStore(TransientStore, (state) => state.soundBankManagerDownloadProgress);
  const size = getUsedSpaceAsMB(app, progress, getAudioEngineSampleRate());
  return (
    <p className="SoundBanks_UsedSpace">
      {getString("used_space_desc", "sound_banks")}{" "}
      <b>{formatString("used_space", "sound_banks", { size: formatFraction(size) })}</b>
    </p>
  );
}
