import { Outlet } from "react-router";
import { useStore } from "zustand";
import { TransientStore } from "../../core/stores/TransientStore";
import { RightClickContextMenu, rightClickContextMenu } from "../contextMenu/RightClickContextMenu";
import { useContextMenu } from "../contextMenu/useContextMenu";
import { MainMenu } from "./MainMenu";
import "./MainLayout.css";

/** The frame around every screen that a route shows. */
export function MainLayout() {
  const theme = useStore(TransientStore, (state) => state.theme);
  const [, openContextMenu] = useContextMenu(rightClickContextMenu);
  return (
    <>
      <div className={`MainLayout MainLayout--${theme}`} onContextMenu={openContextMenu}>
        <MainMenu />
        <div className="MainLayout__ContentZone">
          <div className="MainLayout__Content">
            <div className="MainLayout__ContentShadow MainLayout__ContentShadow--left" />
            <div className="MainLayout__Screen">
              <Outlet />
            </div>
            <div className="MainLayout__ContentShadow MainLayout__ContentShadow--right" />
          </div>
        </div>
      </div>
      <RightClickContextMenu />
    </>
  );
}
