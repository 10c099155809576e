import type { AppId } from "../../../core/AppId";
import { getString } from "../../../core/texts/getString";
import { MenuAction } from "../../../core/menuActions";
import type { NoteNaming } from "../../../core/choices/NoteNaming";
import type { Chord } from "../../../music/pitch/Chord";
import type { Interval } from "../../../music/pitch/Interval";
import type { KeyMode } from "../../../music/pitch/KeyMode";
import type { Scale } from "../../../music/pitch/Scale";
import type { DrillConfig } from "../../../drills/rhythm/DrillConfig";
import { getMenuActionShortcutString } from "../../contextMenu/menuActionShortcuts";
import {
  listChordShortcuts,
  listDegreeShortcuts,
  listIntervalShortcuts,
  listNoteShortcuts,
  listScaleShortcuts,
} from "./listAnswerShortcuts";
import { listButtonShortcuts, type ButtonShortcuts } from "./listButtonShortcuts";
import { listRhythmShortcuts } from "./listRhythmShortcuts";
import { entry, type ShortcutEntry } from "./ShortcutEntry";

/** The shortcuts that a screen offers. */
export interface DrillShortcuts extends ButtonShortcuts {
  /** In whose words the list speaks. */
  app: AppId;
  /** What is no drill cannot be restarted. */
  isNotADrill?: boolean;

  /** Notes are entered by their letters. */
  notes?: boolean;
  noteNames?: NoteNaming;
  /** In the reading app Shift alters the note. */
  alterationModifier?: boolean;

  /** Of the rhythm wheel that `rhythmInput` announces. Without one the wheel offers everything. */
  drillConfig?: DrillConfig;

  // Answers on the wheels and lists of the ear-training app
  intervals?: readonly Interval[];
  chords?: readonly Chord[];
  scales?: readonly Scale[];
  keyMode?: KeyMode;
  fourNoteChords?: boolean;
  withInversions?: boolean;
}

/** In groups that belong together. None is empty. */
export function listShortcuts(shortcuts: DrillShortcuts): ShortcutEntry[][] {
  const {
    app,
    notes,
    noteNames,
    alterationModifier = false,
    keyMode,
    fourNoteChords,
    withInversions = false,
  } = shortcuts;
  const groups = [
    listButtonShortcuts(app, shortcuts),
    ...(notes && noteNames !== undefined ? listNoteShortcuts(app, noteNames, alterationModifier) : []),
    listIntervalShortcuts(shortcuts.intervals ?? []),
    listChordShortcuts(shortcuts.chords ?? [], withInversions),
    listScaleShortcuts(shortcuts.scales ?? []),
    keyMode !== undefined && fourNoteChords !== undefined
      ? listDegreeShortcuts(keyMode, fourNoteChords, withInversions)
      : [],
    shortcuts.rhythmInput ? listRhythmShortcuts(shortcuts.drillConfig) : [],
    shortcuts.isNotADrill
      ? []
      : [entry(getString("restart_drill", "web", app), getMenuActionShortcutString(MenuAction.Refresh))],
  ];
  return groups.filter((group) => group.length > 0);
}
