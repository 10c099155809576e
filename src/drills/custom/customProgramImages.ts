import { AppId } from "../../core/AppId";
import { getImageUrl } from "../../core/appPaths";
import { apiScheme, appDomains } from "../../core/build";
import { CustomProgramImage } from "../../core/CustomProgramImage";
import type { CustomProgram } from "./CustomProgram";

const { Zavelin, Kivrel, Yoskel, Easy, Level1, Level2, Level3, Level4, CustomDrills, Arcade, Achievements } =
  CustomProgramImage;

/** In the order of the chooser. */
export const offeredProgramImages: Readonly<Record<AppId, readonly CustomProgramImage[]>> = {
  [AppId.ZAV]: [Easy, Zavelin, Level1, Level2, Level3, Level4, CustomDrills, Achievements, Arcade],
  [AppId.YOSK]: [Yoskel, Level1, Level2, Level3, CustomDrills, Achievements, Arcade],
  [AppId.KIV]: [Kivrel, Level1, Level2, Level3, Level4, CustomDrills, Achievements, Arcade],
};

const stockFiles = new Map<string, string>([
  [Easy, "easy_mode.jpg"],
  [Zavelin, "classic_mode.jpg"],
  [Kivrel, "classic_mode.jpg"],
  [Yoskel, "classic_mode.jpg"],
  [Level1, "level1.jpg"],
  [Level2, "level2.jpg"],
  [Level3, "level3.jpg"],
  [Level4, "level4.jpg"],
  [CustomDrills, "custom_training.jpg"],
  [Arcade, "arcade_mode.jpg"],
  [Achievements, "achievements.jpg"],
]);

const sharedByAllApps = new Set<string>([CustomDrills, Arcade, Achievements]);

/** The id of a picture, or a program that has one. */
type ImageSource = string | Pick<CustomProgram, "image" | "customImage">;

export const getCustomProgramImageUrl = (source: ImageSource, app: AppId) => getUrl(source, app, "");

/** A small version, where there is one. */
export const getCustomProgramImageChooserUrl = (source: ImageSource, app: AppId) => getUrl(source, app, "chooser/");

function getUrl(source: ImageSource, app: AppId, folder: string): string {
  const { image, customImage } = typeof source === "string" ? { image: source, customImage: true } : source;
  const file = stockFiles.get(image);
  // The id comes from the program's creator. With any other character it could lead elsewhere, or out of a style.
  if (!file && customImage && /^[\w-][\w.-]*$/.test(image))
    return `${apiScheme}://api.${appDomains[app]}/custom/${image}`;
  const isInApp = file === "classic_mode.jpg" || offeredProgramImages[app].some((offered) => offered === image);
  if (!file || !isInApp) return getUrl(Level1, app, folder);
  return getImageUrl(folder + file, sharedByAllApps.has(image) ? undefined : app);
}
