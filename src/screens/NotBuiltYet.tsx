import { useStore } from "zustand";
import type { AppId } from "../core/AppId";
import { AppUtils } from "../core/AppUtils";
import { TransientStore } from "../core/stores/TransientStore";
import { AppImage } from "../frame/AppImage";
import { ContentLayout } from "../frame/ContentLayout";
import { useAppRoute } from "../frame/navigation/useAppRoute";
import { useTexts } from "../frame/useTexts";
import { useWindowApp } from "../frame/navigation/useWindowApp";
import "./NotBuiltYet.css";

/** Where the texts have what the screen will be called. */
export type ScreenTitle = readonly [key: string, namespace: string];

interface NotBuiltYetProps {
  app?: AppId;
  title: ScreenTitle;
}

/** Keeps the place of a screen that comes later. */
export function NotBuiltYet({ app, title: [key, namespace] }: NotBuiltYetProps) {
  useAppRoute();
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const windowApp = useWindowApp();
  const header = {
    app,
    title: getString(key, namespace, app),
    color: AppUtils.getAppThemedColor(windowApp, theme, "ActionBarDefault"),
    collapsed: true,
    theme,
  };
  return (
    <ContentLayout app={app} flexibleHeaderProps={header}>
      <div className="NotBuiltYet">
        <AppImage path="app_flat_rounded.png" app={windowApp} width={64} />
        This page is still being tuned and will open with one of the next versions.
      </div>
    </ContentLayout>
  );
}
