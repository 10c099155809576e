import { useId } from "react";
import type { AppId } from "../../../../core/AppId";
import { CustomProgramColor } from "../../../../core/CustomProgramColor";
import type { TextKey } from "../../../../core/texts/TextKey";
import { getActionBarColor, offeredProgramColors } from "../../../../drills/custom/customProgramColors";
import { useTexts } from "../../../../frame/useTexts";
import "./ColorPicker.css";

interface ColorPickerProps {
  app: AppId;
  selected: CustomProgramColor;
  onPick: (color: CustomProgramColor) => void;
}

const nameKeys: Readonly<Record<CustomProgramColor, TextKey<"custom_training">>> = {
  [CustomProgramColor.Red]: "custom_program_color_red",
  [CustomProgramColor.Orange]: "custom_program_color_orange",
  [CustomProgramColor.Blue]: "custom_program_color_blue",
  [CustomProgramColor.Green]: "custom_program_color_green",
  [CustomProgramColor.Arcade]: "custom_program_color_arcade",
};

/** The colours that a program can have. The circles are radio buttons, so the arrow keys move among them. */
export function ColorPicker({ app, selected, onPick }: ColorPickerProps) {
  const { getString } = useTexts(app);
  const group = useId();
  return (
    <div className="ColorPicker" role="radiogroup" aria-label={getString("custom_program_color", "custom_training")}>
      {offeredProgramColors[app].map((color) => (
        <input
          key={color}
          className="ColorCircle"
          type="radio"
          name={group}
          aria-label={getString(nameKeys[color], "custom_training")}
          style={{ color: getActionBarColor(color) }}
          checked={color === selected}
          onChange={() => onPick(color)}
        />
      ))}
    </div>
  );
}
