import { useCallback } from "react";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppThemedColor } from "../../../core/theme/appColors";
import { clamp } from "../../../core/utils/numbers";
import type { LoopPlayer } from "../../../drills/kiv/LoopPlayer";
import { getStruckUnit, type PolyrhythmGrid } from "../../../drills/kiv/polyrhythms/PolyrhythmGrid";
import type { DrawCallback } from "../../../frame/canvas/CanvasSurface";
import { CanvasView } from "../../../frame/canvas/CanvasView";

/** In CSS pixels. */
const largestDiameter = 48;
const gap = 2;

/** Lights the cell of the grid in which a note of either voice is heard. */
export function DecompositionOverlayCursorView({ grid, player }: { grid: PolyrhythmGrid; player: LoopPlayer }) {
  const theme = useStore(TransientStore, (state) => state.theme);
  const draw = useCallback<DrawCallback>(
    (context, pixelRatio, timestampMs) => {
      const { width, height } = context.canvas;
      context.clearRect(0, 0, width, height);
      // Read on every frame: the sound may begin, or begin anew, while the grid is shown.
      const { timing } = player;
      if (!timing) return;
      const elapsedNanos = timestampMs * 1_000_000 - timing.startNanos - timing.latencyNanos;
      const unit = getStruckUnit(grid, elapsedNanos, timing.cycleNanos);
      if (unit === undefined) return;

      const cell = { width: width / grid.unitsPerBeat, height: height / grid.beats };
      const x = ((unit % grid.unitsPerBeat) + 0.5) * cell.width;
      const y = (Math.floor(unit / grid.unitsPerBeat) + 0.5) * cell.height;
      const room = Math.min(cell.width, cell.height) / pixelRatio - gap;
      const diameter = clamp(room, 0, largestDiameter) * pixelRatio;
      context.fillStyle = getAppThemedColor(AppId.KIV, theme, "PolyrhythmsDecompositionOverlayCursorColor");
      context.beginPath();
      context.arc(x, y, diameter / 2, 0, 2 * Math.PI);
      context.fill();
    },
    [grid, player, theme],
  );
  return <CanvasView draw={draw} animated={player.isPlaying} transparent />;
}
