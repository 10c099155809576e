import { useCallback, useMemo, useState } from "react";
import { AppId } from "../../../../core/AppId";
import { SettingsStore } from "../../../../core/stores/SettingsStore";
import type { ThemeMode } from "../../../../core/theme/ThemeMode";
import type { DrawCallback } from "../../../../frame/canvas/CanvasSurface";
import { CanvasView } from "../../../../frame/canvas/CanvasView";
import { getNotesDisplayStyle } from "../../../../music/notation/getDisplayStyle";
import type { NotesDisplayStyle } from "../../../../music/notation/NotesDisplayStyle";
import type { ChoiceCanvas } from "../../../../music/noteStaff/layoutChoices";
import type { NoteStaffMarks } from "../../../../music/noteStaff/NoteStaffMarks";
import { NoteStaffPainter } from "../../../../music/noteStaff/NoteStaffPainter";

/** The look that all staves of a step have in common. */
export interface StaffLook {
  readonly style: NotesDisplayStyle;
  readonly painter: NoteStaffPainter;
  readonly theme: ThemeMode;
}

/** A style that is drawn by chance lasts for as long as the step is shown. */
export function useStaffLook(theme: ThemeMode): StaffLook {
  const [style] = useState(() => getNotesDisplayStyle(SettingsStore.getState()[AppId.YOSK].displayStyle));
  return useMemo(() => ({ style, painter: new NoteStaffPainter(style), theme }), [style, theme]);
}

interface ChoiceStaffProps {
  look: StaffLook;
  width: number;
  height: number;
  /** The staff is painted again whenever this is another function. */
  layout: (canvas: ChoiceCanvas) => NoteStaffMarks;
}

/** A staff without a background. What is selected on it is marked by the page behind, so it is painted only once. */
export function ChoiceStaff({ look, width, height, layout }: ChoiceStaffProps) {
  const draw = useCallback<DrawCallback>(
    (context, pixelRatio) => {
      const { canvas } = context;
      const marks = layout({ ...look, width: canvas.width, height: canvas.height, pixelRatio });
      look.painter.paint(context, marks, pixelRatio);
    },
    [look, layout],
  );
  return (
    <span className="ChoiceStaff" aria-hidden>
      <CanvasView width={width} height={height} draw={draw} transparent />
    </span>
  );
}
