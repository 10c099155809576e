import { memo, useCallback } from "react";
import { AppId } from "../../core/AppId";
import type { TextKey } from "../../core/texts/TextKey";
import type { SimpleElement } from "../../music/input/layoutSimpleElement";
import { RhythmWheelSymbol } from "../../music/input/RhythmWheelSymbol";
import type { SimpleElementRenderer } from "../../music/input/SimpleElementRenderer";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { nameMusicItem } from "../../training/describe/describeRhythm";
import { CanvasView } from "../canvas/CanvasView";
import { useTexts } from "../useTexts";

export const faceSizePx = 60;

interface RhythmWheelFaceProps {
  element: SimpleElement;
  renderer: SimpleElementRenderer;
}

/** The symbol on a button, as it will stand on the staff. */
export const RhythmWheelFace = memo(function RhythmWheelFace({ element, renderer }: RhythmWheelFaceProps) {
  const { getString } = useTexts();
  const draw = useCallback(
    (context: CanvasRenderingContext2D) => {
      // These two rests look the same but for the side of the line that they are on.
      const needsLine = element === NoteValue.WHOLE_REST || element === NoteValue.HALF_REST;
      renderer.renderElement(element, context, needsLine);
    },
    [element, renderer],
  );
  const label =
    typeof element === "number" ? getString(symbolNames[element], "music_items", AppId.KIV) : nameMusicItem(element);
  return (
    <span role="img" aria-label={label}>
      <CanvasView width={faceSizePx} height={faceSizePx} draw={draw} transparent />
    </span>
  );
});

const symbolNames: Readonly<Record<RhythmWheelSymbol, TextKey<"music_items">>> = {
  [RhythmWheelSymbol.Dot]: "dot",
  [RhythmWheelSymbol.DoubleDot]: "double_dot",
  [RhythmWheelSymbol.Rests]: "rest_plural",
  [RhythmWheelSymbol.Tuplets]: "tuplet_plural",
};
