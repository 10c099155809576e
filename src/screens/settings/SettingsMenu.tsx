/*
 * Builds the menu beside the settings: one item for the general screen, then one for each entry of
 * allApps in the order of that list. Paths come from getSettingsPath, which the routes call as
 * well, so a link and its screen agree on the address. The app that is shown affects the emblem
 * alone; the list of items is the same on every screen.
 */
import { useStore } from "zustand";
import { allApps, type AppId } from "../../core/AppId";
import { getImageUrl } from "../../core/appPaths";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";
import { ContentMenu } from "../../frame/appMenu/ContentMenu";
import { MenuItem } from "../../frame/appMenu/MenuItem";
import { getSettingsPath } from "../../frame/navigation/getSettingsPath";
import { useTexts } from "../../frame/useTexts";
import "./SettingsMenu.css";

/** Leads to the four screens of the settings, under the emblem of the one that is shown. */
export function SettingsMenu({ app: shownApp }: { app?: AppId }) {
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  // Without an app the second argument is undefined and the image has another name, so both parts
  // of the choice must change together.
  const emblem = getImageUrl(shownApp ? "app_flat_rounded.png" : "app.png", shownApp);
  return (
    <ContentMenu label={getString("title_settings", "titles")} theme={theme}>
      <img className="SettingsMenu__Emblem" src={emblem} alt="" width="64" height="64" />
      <ul>
        <li>
          <MenuItem
            text={getString("pref_header_general", "settings")}
            to={getSettingsPath()}
            tint="var(--primary)"
            end
          />
        </li>
        {allApps.map((app) => (
          <li key={app}>
            <MenuItem
              text={getString("app_name", "general", app)}
              to={getSettingsPath(app)}
              tint={getAppThemedColor(app, theme, "Main")}
            />
          </li>
        ))}
      </ul>
    </ContentMenu>
  );
}
