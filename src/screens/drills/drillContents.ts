import type { ComponentType } from "react";
import { AppId } from "../../core/AppId";
import type { DrillContentProps } from "../../drills/DrillProps";
import { RhythmDrill } from "../kiv/RhythmDrill";
import { NoteReadingDrill } from "../yosk/NoteReadingDrill";
import { ZAVDrill } from "../zav/ZAVDrill";

interface DrillContentComponentProps {
  /** The same record from one redraw to the next. It changes when a drill that is being played is saved. */
  drillProps: DrillContentProps;
}

/**
 * The component that asks the questions of an app's drills. It waits for the sounds and, at the end, shows the results.
 * Every run has a new one: to start over, the page lets it go.
 */
export const drillContents: Readonly<Record<AppId, ComponentType<DrillContentComponentProps>>> = {
  [AppId.ZAV]: ZAVDrill,
  [AppId.KIV]: RhythmDrill,
  [AppId.YOSK]: NoteReadingDrill,
};
