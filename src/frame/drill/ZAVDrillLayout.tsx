import type { ReactNode, Ref } from "react";
import type { DrillStats } from "../../core/DrillStats";
import type { NoteNaming } from "../../core/NoteNaming";
import type { ThemeMode } from "../../core/ThemeMode";
import type { DrillButtons } from "../../drills/DrillButtons";
import type { DrillContentProps } from "../../drills/DrillProps";
import type { Chord } from "../../music/pitch/Chord";
import type { Interval } from "../../music/pitch/Interval";
import type { KeyMode } from "../../music/pitch/KeyMode";
import type { Scale } from "../../music/pitch/Scale";
import type { SwipeDirection } from "./useSwipe";

/** What the layout reads of the run's state. */
interface LayoutState {
  readonly isStarting: boolean;
  readonly isRestarting: boolean;
  readonly stats: DrillStats;
}

/** What the layout reads of the drill's configuration. */
interface LayoutConfig {
  readonly totalNumberOfQuestions: number;
  readonly maxWrongAnswers: number;
  readonly isInfinite: boolean;
  /** In ms; 0 when there is none. */
  readonly timeLimit: number;
  readonly intervals?: readonly Interval[];
  readonly chords?: readonly Chord[];
  readonly scales?: readonly Scale[];
  readonly maxInversion?: number;
  readonly withInversions?: boolean;
  readonly keyMode?: KeyMode;
  readonly fourNotesChords?: boolean;
}

export interface ZAVDrillLayoutProps extends DrillButtons {
  drillProps: DrillContentProps;
  accentColor: string;
  theme: ThemeMode;
  state: LayoutState;
  /** A question has been asked and not yet answered. */
  inAQuestion: boolean;
  config: LayoutConfig;
  /** Both texts with markup. */
  questionText: string;
  answerText: string;
  questionAppearanceDelay: number;
  answerAppearanceDelay: number;
  /** The wheel or the list of answers. */
  inputComponent: ReactNode;
  inputComponentType: "wheel" | "list";
  noteNames: NoteNaming;
  nextButtonStringId?: string;
  nextButtonSuffix?: string;
  /** A tap beside the answers. */
  onBlankZoneClick: () => void;
  onSwipe: (direction: SwipeDirection) => void;
  /** See `DrillCompletionZone`. */
  completionBar1Ref?: Ref<HTMLDivElement>;
}

/** A running ear-training drill: how far it is, the question, the answers and the buttons. */
export function ZAVDrillLayout(props: ZAVDrillLayoutProps) {
  if (props.state.isStarting || props.state.isRestarting) return null;
  return <div className="ZAVDrillLayout">{props.inputComponent}</div>;
}
