/*
 * Frames a settings screen. The optional app picks the subtitle and the header colour and is
 * handed on to the menu, while the title is the same for every screen. The theme comes from the
 * transient store, so a change of theme renders the header, the menu and the class of the body
 * anew.
 */
import type { ReactNode } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";
import { ContentLayout } from "../../frame/ContentLayout";
import { useWindowApp } from "../../frame/navigation/useWindowApp";
import { useTexts } from "../../frame/useTexts";
import "./SettingsLayout.css";
import { SettingsMenu } from "./SettingsMenu";

/** The frame of the settings of an app or, without one, of the suite. */
export function SettingsLayout({ app, children }: { app?: AppId; children: ReactNode }) {
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const windowApp = useWindowApp();
  // Without an app the subtitle names the general settings, but the colour still needs an app, so
  // that of the window stands in.
  const header = {
    title: getString("title_settings", "titles"),
    subtitle: app ? getString("app_name", "general", app) : getString("pref_header_general", "settings"),
    color: getAppThemedColor(app ?? windowApp, theme, "ActionBarDefault"),
    collapsed: true,
    theme,
  };
  return (
    <ContentLayout menu={<SettingsMenu app={app} />} flexibleHeaderProps={header}>
      <div className={`SettingsLayout SettingsLayout--${theme}`}>
        <div className="SettingsContent">{children}</div>
      </div>
    </ContentLayout>
  );
}
