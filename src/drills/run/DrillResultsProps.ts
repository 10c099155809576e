import type { AppId } from "../../core/AppId";
import type { DrillStats } from "../../core/stores/DrillStats";
import type { CustomDrill } from "../custom/CustomDrill";
import type { ClefStatistics } from "./ClefStatistics";
import type { DrillItemStatistics } from "./DrillItemStatistics";
import type { DrillContentProps } from "../DrillProps";
import type { ScoringRule } from "../scoring/scoring";

/** The results of a finished drill, as their screen shows them. */
export type DrillResultsProps = EarTrainingResults | RhythmResults | ReadingResults;

interface DrillOutcome {
  readonly drillProps: DrillContentProps;
  readonly accentColor: string;
  /** How the run was judged. */
  readonly scoring: ScoringRule;
  readonly stats: DrillStats;
  /** The stored result that this run had to beat, zeros when there was none. */
  readonly previousStats: DrillStats;
  readonly highScore: boolean;
  readonly equalScore: boolean;
  /** The drill had never been completed before this run. */
  readonly firstTimeCompleted: boolean;
}

interface EarTrainingResults extends DrillOutcome {
  readonly app: AppId.ZAV;
  readonly items: Readonly<Record<string, DrillItemStatistics>>;
}

interface RhythmResults extends DrillOutcome {
  readonly app: AppId.KIV;
  /** Holds the questions just played, for the user to keep. */
  readonly carbonCopyCustomDrill?: CustomDrill;
}

interface ReadingResults extends DrillOutcome {
  readonly app: AppId.YOSK;
  /** By clef. */
  readonly items: Readonly<Record<number, ClefStatistics>>;
}
