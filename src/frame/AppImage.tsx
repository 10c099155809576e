import type { AppId } from "../core/AppId";
import { getImageUrl } from "../core/appPaths";
import "./AppImage.css";

interface AppImageProps {
  path: string;
  /** The app whose picture folder is used; the shared one when absent. */
  app?: AppId;
  width: number;
  height?: number;
}

/** One of the suite's own pictures, cut to fill its block. */
export function AppImage({ path, app, width, height = width }: AppImageProps) {
  return <div className="AppImage" style={{ width, height, backgroundImage: `url("${getImageUrl(path, app)}")` }} />;
}
