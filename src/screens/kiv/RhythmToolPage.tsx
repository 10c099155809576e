import type { ReactNode } from "react";
import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";
import { ContentLayout } from "../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../frame/ContentLayoutTheme";
import { SoundBankLoadingGate } from "../../frame/SoundBankLoadingGate";

const app = AppId.KIV;

/** The page around what sounds in the rhythm app and is no drill. Its content waits for the sound banks. */
export function RhythmToolPage({ title, children }: { title: string; children: ReactNode }) {
  const theme = useStore(TransientStore, (state) => state.theme);
  const color = getAppThemedColor(app, theme, "ActionBarDefault");
  const header = { app, title, color, collapsed: true, theme };
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.NoCard} flexibleHeaderProps={header}>
      <SoundBankLoadingGate>{children}</SoundBankLoadingGate>
    </ContentLayout>
  );
}
