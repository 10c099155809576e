import type { ComponentType } from "react";
import type { AppId } from "../../core/AppId";
import type { DrillContentProps } from "../../drills/DrillProps";

/** What asks the questions of each app's drills. It waits for the sounds and shows the results by itself. */
export const drillContents: Readonly<Partial<Record<AppId, ComponentType<DrillContentProps>>>> = {};
