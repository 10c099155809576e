import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { TransientStore } from "../../core/stores/TransientStore";
import { topLine } from "../../music/noteStaff/engrave";
import { labelNotesIn } from "../../music/noteStaff/NoteLabel";
import { NoteReadingDrillRenderer } from "../../music/noteStaff/NoteReadingDrillRenderer";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import type { NoteReadingDrillConfig } from "./configs/NoteReadingDrillConfig";
import { notesAhead, type NoteSeries } from "./noteSeries";

/** In positions: two ledger lines, so that the staff stands in the same place in most drills. */
const usualRoom = 4;

/** The staff of a run, with room for its lowest and its highest note. It keeps the settings of this moment. */
export function createStaff(config: NoteReadingDrillConfig, series: NoteSeries): NoteReadingDrillRenderer {
  const settings = SettingsStore.getState()[AppId.YOSK];
  const { theme } = TransientStore.getState();
  const drill = {
    ...config,
    isArcade: config.drillMode === DrillMode.Arcade,
    notes: series.notes,
    firstClef: series.clef,
    firstKeySignature: series.keySignature,
  };
  const staff = new NoteReadingDrillRenderer(drill, theme, settings, labelNotesIn(settings.noteNames));
  const positions = [...config.availableNotes].flatMap(([clef, notes]) =>
    notes.map((note) => ClefPositions.getPositionOfNote(clef, note)),
  );
  const below = Math.max(usualRoom, -Math.min(...positions));
  const above = Math.max(usualRoom, Math.max(...positions) - topLine);
  staff.config(notesAhead, below + 1, above + 1);
  return staff;
}
