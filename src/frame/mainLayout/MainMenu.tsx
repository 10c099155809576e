import { useLocation } from "react-router";
import { useStore } from "zustand";
import { allApps } from "../../core/AppId";
import { getCurrentAppFromPathname, getImageUrl, getPath } from "../../core/appPaths";
import { teachersSiteUrl } from "../../core/build";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";
import { getSettingsPath } from "../navigation/getSettingsPath";
import { useTexts } from "../useTexts";
import { useWindowApp } from "../navigation/useWindowApp";
import { MainMenuAccountZone } from "./MainMenuAccountZone";
import { MainMenuAppItem } from "./MainMenuAppItem";
import { MainMenuBottomItem } from "./MainMenuBottomItem";
import { AboutIcon, SettingsIcon, TeachersIcon } from "./mainMenuIcons";
import "./MainMenu.css";

export function MainMenu() {
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const { pathname } = useLocation();
  const windowApp = useWindowApp();
  const settings = getSettingsPath();
  // The settings of an app belong to it, but there the entry of the settings is the selected one.
  const selectedApp = pathname.startsWith(settings) ? undefined : getCurrentAppFromPathname(pathname, undefined);

  return (
    <nav className="MainMenu" aria-label={getString("menu_main", "menu")}>
      <div
        className="MainMenu__Bar"
        style={{ backgroundColor: getAppThemedColor(windowApp, theme, "ActionBarDefault") }}
      />
      <div className="MainMenu__Entries">
        <MainMenuAccountZone app={windowApp} />
        {allApps.map((app) => (
          <MainMenuAppItem
            key={app}
            thumbnailImagePath={getImageUrl("app_thumbnail.jpg", app)}
            titleImagePath={getImageUrl(`app_title-${theme}.png`, app)}
            altText={getString("app_name", "general", app)}
            to={getPath(app)}
            selected={app === selectedApp}
          />
        ))}
        <hr className="MainMenu__Rule" />
        <MainMenuBottomItem icon={<SettingsIcon />} text={getString("menu_settings", "menu")} to={settings} />
        {teachersSiteUrl && (
          <MainMenuBottomItem
            icon={<TeachersIcon />}
            text={getString("menu_teachers", "menu")}
            to={teachersSiteUrl}
            external
          />
        )}
        <MainMenuBottomItem
          icon={<AboutIcon />}
          text={getString("menu_about", "menu")}
          to={getPath(undefined, "about")}
        />
      </div>
    </nav>
  );
}
