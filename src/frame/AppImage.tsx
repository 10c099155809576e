import type { AppId } from "../core/AppId";
import { getImageUrl } from "../core/appPaths";
import "./AppImage.css";

interface AppImageProps {
  path: string;
  /** Whose picture folder; the shared one when absent. */
  app?: AppId;
  width: number;
  height?: number;
}

/** One of the suite's own pictures, cut to fill its block. */
export function AppImage({ path, app, width, height = width }: AppImageProps) {
  return <div className="AppImage" style={{ width, height, backgroundImage: `url("${getImageUrl(path, app)}")` }} />;
}
