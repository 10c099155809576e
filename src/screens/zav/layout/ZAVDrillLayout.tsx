import type { ReactNode, Ref } from "react";
import { AppId } from "../../../core/AppId";
import type { DrillStats } from "../../../core/stores/DrillStats";
import type { NoteNaming } from "../../../core/choices/NoteNaming";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { DrillButtons } from "../../../drills/run/DrillButtons";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { ZAVDrillType } from "../../../drills/ZAVDrillType";
import type { Chord } from "../../../music/pitch/Chord";
import type { Interval } from "../../../music/pitch/Interval";
import type { KeyMode } from "../../../music/pitch/KeyMode";
import type { Scale } from "../../../music/pitch/Scale";
import { DrillBottomNavigation } from "../../../frame/drill/DrillBottomNavigation";
import { DrillKeyboardShortcutsHelper } from "../../../frame/drill/DrillKeyboardShortcutsHelper";
import type { DrillShortcuts } from "../../../frame/drill/shortcuts/listShortcuts";
import type { SwipeDirection } from "../../../frame/drill/useSwipe";
import { ZAVDrillInputZone } from "./ZAVDrillInputZone";
import type { QuestionLimits } from "../../../frame/drill/DrillQuestionCounter";
import { ZAVDrillQuestionCounter } from "./ZAVDrillQuestionCounter";
import { ZAVDrillTextZone } from "./ZAVDrillTextZone";

/** What the layout reads of the drill's configuration. A drill has only the fields of its type. */
interface LayoutConfig extends QuestionLimits {
  readonly intervals?: readonly Interval[];
  readonly chords?: readonly Chord[];
  readonly scales?: readonly Scale[];
  readonly maxInversion?: number;
  readonly withInversions?: boolean;
  readonly keyMode?: KeyMode;
  readonly fourNotesChords?: boolean;
}

interface ZAVDrillLayoutProps extends DrillButtons {
  drillProps: DrillContentProps;
  accentColor: string;
  theme: ThemeMode;
  stats: DrillStats;
  /** A question has been asked and not yet answered. */
  inAQuestion: boolean;
  config: LayoutConfig;
  /** Both texts with markup. */
  questionText: string;
  answerText: string;
  /** How the question was answered, once it is. */
  isCorrect?: boolean;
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
  const { drillProps, accentColor, theme, config, noteNames, correctButton, replayButton, pauseButton } = props;
  return (
    <>
      <ZAVDrillQuestionCounter
        drillProps={drillProps}
        stats={props.stats}
        limits={config}
        inAQuestion={props.inAQuestion}
        completionBar1Color={accentColor}
        completionBar1Ref={props.completionBar1Ref}
        theme={theme}
      />
      <ZAVDrillTextZone
        question={props.questionText}
        answer={props.answerText}
        isCorrect={props.isCorrect}
        questionAppearanceDelay={props.questionAppearanceDelay}
        answerAppearanceDelay={props.answerAppearanceDelay}
      />
      <ZAVDrillInputZone
        componentType={props.inputComponentType}
        onClick={props.onBlankZoneClick}
        onSwipe={props.onSwipe}
      >
        {props.inputComponent}
      </ZAVDrillInputZone>
      <DrillBottomNavigation
        app={AppId.ZAV}
        correctButton={correctButton}
        correctButtonHandler={props.correctButtonHandler}
        replayButton={replayButton}
        replayButtonHandler={props.replayButtonHandler}
        pauseButton={pauseButton}
        pauseButtonHandler={props.pauseButtonHandler}
        nextButton={props.nextButton}
        nextButtonHandler={props.nextButtonHandler}
        nextButtonStringId={props.nextButtonStringId}
        nextButtonSuffix={props.nextButtonSuffix}
        theme={theme}
      />
      <DrillKeyboardShortcutsHelper
        app={AppId.ZAV}
        theme={theme}
        correct={Boolean(correctButton)}
        replay={Boolean(replayButton)}
        pause={Boolean(pauseButton)}
        notes={Boolean(correctButton)}
        noteNames={noteNames}
        {...getAnswerShortcuts(drillProps.drillType, config)}
      />
    </>
  );
}

/** Only answers that are chosen have keys of their own. */
function getAnswerShortcuts(type: DrillContentProps["drillType"], config: LayoutConfig): Partial<DrillShortcuts> {
  switch (type) {
    case ZAVDrillType.IntervalRecognition:
    case ZAVDrillType.IntervalSpellingRecognition:
      return { intervals: config.intervals };
    case ZAVDrillType.ChordRecognition:
    case ZAVDrillType.ChordSpellingRecognition:
      return { chords: config.chords, withInversions: (config.maxInversion ?? 0) > 0 };
    case ZAVDrillType.ScaleRecognition:
    case ZAVDrillType.ScaleSpellingRecognition:
      return { scales: config.scales };
    case ZAVDrillType.ChordDegreeRecognition:
      return {
        keyMode: config.keyMode,
        fourNoteChords: config.fourNotesChords,
        withInversions: config.withInversions,
      };
    default:
      return {};
  }
}
