import type { ComponentType } from "react";
import type { AppId } from "../../core/AppId";
import type { DrillContentProps } from "../../drills/DrillProps";

interface DrillContentComponentProps {
  /** The same record from one redraw to the next, as long as the drill is the same. */
  drillProps: DrillContentProps;
}

/** What asks the questions of an app's drills. It waits for the sounds, and at the end shows the results. */
export const drillContents: Readonly<Partial<Record<AppId, ComponentType<DrillContentComponentProps>>>> = {};
