import type { AppId } from "../core/AppId";
import type { DrillMode } from "../core/DrillMode";
import type { DrillStats } from "../core/stores/DrillStats";
import type { CustomDrill } from "./custom/CustomDrill";
import type { CustomProgram } from "./custom/CustomProgram";
import type { CustomProgramChapter } from "./custom/CustomProgramChapter";
import type { CustomProgramDrill } from "./custom/CustomProgramDrill";
import type { DrillType } from "./DrillType";

/** The drill that a page plays. Levels, chapters and drills count from 1. */
export type DrillProps =
  | ClassicDrillProps
  | EasyDrillProps
  | ArcadeDrillProps
  | CustomProgramDrillProps
  | QuickCustomDrillProps;

/** The properties that a page hands to the drill itself, to its layout and to its results. */
export type DrillContentProps = DrillProps & { readonly drillType: DrillType };

export interface ClassicDrillProps {
  readonly app: AppId;
  readonly type: DrillMode.Classic;
  readonly level: number;
  readonly chapter: number;
  readonly drill: number;
}

export interface EasyDrillProps {
  readonly app: AppId.ZAV;
  readonly type: DrillMode.Easy;
  readonly chapter: number;
  readonly drill: number;
}

export interface ArcadeDrillProps {
  readonly app: AppId;
  readonly type: DrillMode.Arcade;
  readonly drill: number;
}

export interface CustomProgramDrillProps {
  readonly app: AppId;
  readonly type: DrillMode.CustomProgramDrill;
  readonly customProgram: CustomProgram;
  /** Absent in a program without chapters. */
  readonly customProgramChapter?: CustomProgramChapter;
  readonly customProgramDrill: CustomProgramDrill;
  /**
   * Keeps a result unless there is a better one. Returns what it had to beat, and nothing when it is the first. Refused is
   * one in a drill that its creator has changed or deleted since the run began.
   */
  readonly keepResult: (stats: DrillStats, nowMs: number) => DrillStats | "refused" | undefined;
}

export interface QuickCustomDrillProps {
  readonly app: AppId;
  readonly type: DrillMode.QuickCustomDrill;
  readonly quickCustomDrill: CustomDrill;
  readonly quickCustomDrillUid: string;
  /** It is played before it stands in the list of quick custom drills. */
  readonly isUnsavedQuickCustomDrill: boolean;
  readonly saveQuickCustomDrill?: () => Promise<void>;
}
