import ButtonBase from "@mui/material/ButtonBase";
import useMediaQuery from "@mui/material/useMediaQuery";
import { Fragment } from "react";
import { useLocation } from "react-router";
import { useStore } from "zustand";
import { AppId } from "../../core/AppId";
import { getImageUrl, getPath } from "../../core/appPaths";
import { TransientStore } from "../../core/stores/TransientStore";
import { getSettingsPath } from "../navigation/getSettingsPath";
import { useAppNavigate } from "../navigation/useAppNavigate";
import { useContinuePath } from "../navigation/useContinuePath";
import { useHomeSections, type HomeSection } from "../navigation/useHomeSections";
import { useTexts } from "../useTexts";
import "./AppMenu.css";
import { buildAppMenuItem, isInPinnedProgram } from "./buildAppMenuItem";
import { ContentMenu } from "./ContentMenu";
import { groupMenuSections } from "./groupMenuSections";
import { MenuItem } from "./MenuItem";

const entryHeight = 48;
/** The height of everything in the menu that is not an entry for a section, sound or the settings. */
const otherHeight = 316;

const getKey = (section: HomeSection) => (typeof section === "string" ? section : `cp:${section.uid}`);

/** The menu of an app, beside each of its screens. */
export function AppMenu({ app }: { app: AppId }) {
  const { getString } = useTexts(app);
  const theme = useStore(TransientStore, (state) => state.theme);
  const sections = useHomeSections(app);
  const continuePath = useContinuePath(app, sections);
  const showsPinnedProgram = isInPinnedProgram(app, sections, useLocation().pathname);
  const tint = "var(--primary)";
  // The main menu leads to the settings too, so in a low window they are the entry to go.
  const hasRoomForSettings = useMediaQuery(`(min-height:${otherHeight + entryHeight * (sections.length + 2)}px)`);
  return (
    <ContentMenu label={getString("app_name", "general")} theme={theme}>
      <AppZone app={app} />
      {continuePath && (
        <>
          <MenuItem text={getString("continue_title", "main")} to={continuePath} tint={tint} big neverActive />
          <hr />
        </>
      )}
      {groupMenuSections(sections).map((group) => (
        <Fragment key={getKey(group[0]!)}>
          <ul>
            {group.map((section) => (
              <li key={getKey(section)}>{buildAppMenuItem(app, section, tint, showsPinnedProgram)}</li>
            ))}
          </ul>
          <hr />
        </Fragment>
      ))}
      <ul>
        <li>
          {app === AppId.KIV ? (
            <MenuItem text={getString("menu_calibrate", "menu")} to={getPath(app, "calibrate")} tint={tint} />
          ) : (
            <MenuItem text={getString("title_soundbanks", "titles")} to={getPath(app, "soundbanks")} tint={tint} />
          )}
        </li>
        {hasRoomForSettings && (
          <li>
            <MenuItem text={getString("menu_settings", "menu")} to={getSettingsPath(app)} tint={tint} />
          </li>
        )}
      </ul>
    </ContentMenu>
  );
}

/** The icon and the name of the app. They lead to its home. */
function AppZone({ app }: { app: AppId }) {
  const { getString } = useTexts(app);
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  return (
    <ButtonBase className="AppMenu__AppZone" onClick={() => navigate(getPath(app))}>
      <img src={getImageUrl("app_flat_rounded.png", app)} alt="" width="64" height="64" />
      <img
        className="AppMenu__Title"
        src={getImageUrl(`app_title-${theme}.png`, app)}
        alt={getString("app_name", "general")}
        width="480"
        height={app === AppId.YOSK ? 225 : 151}
      />
    </ButtonBase>
  );
}
