/*
 * Lays the main menu beside the screen of the current route and puts the theme into a class name
 * that the styles can build on. A right click anywhere in the frame opens the shared context menu,
 * which is rendered next to the frame. `Screen` decides between the route's content and a waiting
 * screen.
 */
import { Outlet, useLocation } from "react-router";
import { useStore } from "zustand";
import { routeRoot } from "../../core/build";
import { TransientStore } from "../../core/stores/TransientStore";
import { TranslationHelperStatus } from "../../core/texts/TranslationHelperStatus";
import { RightClickContextMenu, rightClickContextMenu } from "../contextMenu/RightClickContextMenu";
import { useContextMenu } from "../contextMenu/useContextMenu";
import { MainMenu } from "./MainMenu";
import { WaitingScreen } from "./WaitingScreen";
import "./MainLayout.css";

/** The frame around every screen that a route shows. */
export function MainLayout() {
  const theme = useStore(TransientStore, (state) => state.theme);
  // The menu is a sibling of the element with this handler, so right clicks on the menu don't
  // bubble back into it.
  const [, openContextMenu] = useContextMenu(rightClickContextMenu);
  return (
    <>
      <div className={`MainLayout MainLayout--${theme}`} onContextMenu={openContextMenu}>
        <MainMenu />
        <div className="MainLayout__ContentZone">
          <div className="MainLayout__Content">
            <div className="MainLayout__ContentShadow MainLayout__ContentShadow--left" />
            <div className="MainLayout__Screen">
              <Screen />
            </div>
            <div className="MainLayout__ContentShadow MainLayout__ContentShadow--right" />
          </div>
        </div>
      </div>
      <RightClickContextMenu />
    </>
  );
}

/** The frame and the suite's home need only the first texts. Any other screen waits for all, or it would show keys. */
function Screen() {
  const isHome = useLocation().pathname === routeRoot;
  const status = useStore(TransientStore, (state) => state.translationHelperStatus);
  // Only `Loading` holds a screen back. The outlet isn't mounted meanwhile, so a return to
  // `Loading` would discard the state of an open screen.
  return isHome || status !== TranslationHelperStatus.Loading ? <Outlet /> : <WaitingScreen />;
}
