import Dialog from "@mui/material/Dialog";
import { useId } from "react";
import { AppId } from "../../../core/AppId";
import type { LoopPlayer } from "../../../drills/kiv/LoopPlayer";
import type { PolyrhythmGrid } from "../../../drills/kiv/polyrhythms/PolyrhythmGrid";
import { useKeyboardShortcut } from "../../../frame/keyboard/useKeyboardShortcut";
import { useTexts } from "../../../frame/useTexts";
import "./DecompositionOverlay.css";
import { DecompositionOverlayCursorView } from "./DecompositionOverlayCursorView";

interface DecompositionOverlayProps {
  grid: PolyrhythmGrid;
  player: LoopPlayer;
  /** After a click anywhere, Escape or Space. */
  onClose: () => void;
}

/** Shows how the polyrhythm is counted: a row for each beat, with the notes of the first voice marked. */
export function DecompositionOverlay({ grid, player, onClose }: DecompositionOverlayProps) {
  const { beats, unitsPerBeat, unitsPerNote } = grid;
  const { getString } = useTexts(AppId.KIV);
  const titleId = useId();
  useKeyboardShortcut({ key: " " }, () => {
    onClose();
    return true;
  });
  return (
    <Dialog
      open
      fullScreen
      aria-labelledby={titleId}
      slotProps={{ paper: { className: "DecompositionOverlay" } }}
      onClose={onClose}
      onClick={onClose}
    >
      <h2 id={titleId} className="DecompositionOverlay__Title">
        {getString("polyrhythm_options_decomposition_overlay_title", "polyrhythms")}
      </h2>
      <div className="DecompositionOverlay__Grid" style={{ "--columns": unitsPerBeat, "--rows": beats }}>
        <div className="DecompositionOverlay__Cursor">
          <DecompositionOverlayCursorView grid={grid} player={player} />
        </div>
        {Array.from({ length: beats * unitsPerBeat }, (_, unit) => {
          const count = (unit % unitsPerBeat) + 1;
          return (
            <div key={unit} className="DecompositionOverlay__Cell">
              {unit % unitsPerNote === 0 ? <mark className="DecompositionOverlay__Note">{count}</mark> : count}
            </div>
          );
        })}
      </div>
    </Dialog>
  );
}
