import { type Ref, useCallback, useImperativeHandle, useLayoutEffect, useMemo, useRef } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { NotesDisplayStyle } from "../../music/notation/NotesDisplayStyle";
import { layoutSmallStaff, type SmallStaffConfig } from "../../music/noteStaff/layoutSmallStaff";
import { NoteStaffPainter } from "../../music/noteStaff/NoteStaffPainter";
import type { CanvasViewHandle, DrawCallback } from "./CanvasSurface";
import { CanvasView } from "./CanvasView";

/** For a page that puts notes on its staff one by one. */
export interface WizardNoteStaffViewHandle {
  setConfig(config: SmallStaffConfig): void;
  /** 0 is the bottom line and 8 the top line. Those before it keep their places if `numberOfDisplayableNotes` is set. */
  addNote(position: number): void;
}

interface WizardNoteStaffViewProps {
  displayStyle: NotesDisplayStyle;
  theme: ThemeMode;
  /** Works like `setConfig` whenever it is another object. Nothing is drawn without a configuration. */
  config?: SmallStaffConfig;
  ref?: Ref<WizardNoteStaffViewHandle>;
}

/** A short staff of five lines that stands still, as large as the box around it. */
export function WizardNoteStaffView({ displayStyle, theme, config, ref }: WizardNoteStaffViewProps) {
  const view = useRef<CanvasViewHandle>(null);
  const shown = useRef(config);
  const painter = useMemo(() => new NoteStaffPainter(displayStyle), [displayStyle]);

  const show = useCallback((next: SmallStaffConfig) => {
    shown.current = next;
    view.current?.invalidate();
  }, []);
  useLayoutEffect(() => config && show(config), [config, show]);
  useLayoutEffect(() => void painter.fontsLoaded.then(() => view.current?.invalidate()), [painter]);
  useImperativeHandle(
    ref,
    () => ({
      setConfig: show,
      addNote: (position) => show({ ...shown.current, notes: [...(shown.current?.notes ?? []), position] }),
    }),
    [show],
  );

  const draw = useCallback<DrawCallback>(
    (context, pixelRatio) => {
      const { width, height } = context.canvas;
      if (!shown.current || width === 0 || height === 0) return;
      const marks = layoutSmallStaff(shown.current, displayStyle, theme, { width, height, pixelRatio });
      context.clearRect(0, 0, width, height);
      painter.paint(context, marks, pixelRatio);
    },
    [painter, displayStyle, theme],
  );
  return <CanvasView ref={view} draw={draw} transparent />;
}
