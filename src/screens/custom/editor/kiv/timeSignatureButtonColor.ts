import { CustomProgramColor } from "../../../../core/CustomProgramColor";
import { ThemeMode } from "../../../../core/theme/ThemeMode";
import type { CustomProgram } from "../../../../drills/custom/CustomProgram";

const { Red, Orange, Blue, Green, Arcade } = CustomProgramColor;

const green = { [ThemeMode.Dark]: "#55ad7e46", [ThemeMode.Light]: "#bbdecb" };
const blue = { [ThemeMode.Dark]: "#8e553677", [ThemeMode.Light]: "#c2d6dd" };

const colors: Readonly<Record<CustomProgramColor, Readonly<Record<ThemeMode, string>>>> = {
  [Red]: { [ThemeMode.Dark]: "#FF111146", [ThemeMode.Light]: "#e3bfc0" },
  [Orange]: { [ThemeMode.Dark]: "#ee6a4c46", [ThemeMode.Light]: "#f8c3b7" },
  [Blue]: blue,
  [Green]: green,
  [Arcade]: blue,
};

/** The background of a chosen time signature in the editor of drills, after the program that the drill is made for. */
export function getTimeSignatureButtonSelectedBackgroundColor(
  program: Pick<CustomProgram, "color"> | undefined,
  theme: ThemeMode,
): string | undefined {
  return (program ? colors[program.color] : green)?.[theme];
}
