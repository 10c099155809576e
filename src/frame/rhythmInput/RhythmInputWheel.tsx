import { useState } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { RhythmInputHelper } from "../../music/input/RhythmInputHelper";
import { RhythmWheelSymbol } from "../../music/input/RhythmWheelSymbol";
import type { RhythmDisplayStyle } from "../../music/notation/RhythmDisplayStyle";
import type { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { Tuplet } from "../../music/rhythm/Tuplet";
import { nameMusicItem } from "../../training/describe/describeRhythm";
import { ScreenKey } from "../keyboard/ScreenKey";
import { getRhythmInputWheelLayout } from "./getRhythmInputWheelLayout";
import { Wheel } from "../wheel/Wheel";
import type { WheelButtonItem } from "../wheel/WheelButtonItem";
import type { RhythmWheelButtonId } from "./RhythmWheelButtonId";
import {
  getOfferedButtons,
  getRhythmWheelButtons,
  rhythmWheelElements,
  type RhythmWheelPage,
} from "./rhythmWheelElements";
import { faceSizePx, RhythmWheelFace } from "./RhythmWheelFace";
import { rhythmWheelShortcuts } from "./rhythmWheelShortcuts";
import { useSimpleElementRenderer } from "./useSimpleElementRenderer";

type RhythmWheelListener = Pick<
  RhythmInputHelper,
  "onNoteValueInput" | "onTupletInput" | "onDotInput" | "onDoubleDotInput" | "onTieInput" | "onMovementInput"
>;

interface RhythmInputWheelProps {
  /** Says what the wheel offers, once and for all. Without one it offers everything. */
  drillConfig?: DrillConfig;
  listener?: RhythmWheelListener;
  style: RhythmDisplayStyle;
  tint?: string;
  theme: ThemeMode;
  doNotAnimate?: boolean;
}

/** The wheel, and the keys, with which rhythms are written. */
export function RhythmInputWheel(props: RhythmInputWheelProps) {
  const { drillConfig, listener, style, tint, theme, doNotAnimate = false } = props;
  const [layout] = useState(() => getRhythmInputWheelLayout(drillConfig));
  const [offered] = useState(() => getOfferedButtons(layout));
  const [page, setPage] = useState<RhythmWheelPage>("notes");
  /** The ratio for the next note or rest. */
  const [pendingTuplet, setPendingTuplet] = useState<Tuplet>();
  /** The buttons appear one by one only when the wheel is new. */
  const [isNew, setIsNew] = useState(!doNotAnimate);
  const [lastTheme, setLastTheme] = useState(theme);
  if (theme !== lastTheme) {
    setLastTheme(theme);
    setIsNew(false);
  }
  const renderer = useSimpleElementRenderer(style, theme, faceSizePx);

  const togglePage = (other: RhythmWheelPage) => {
    setPage(page === other ? "notes" : other);
    setIsNew(false);
  };

  const writeNoteValue = (noteValue: NoteValue) => {
    if (pendingTuplet) {
      const { firstNumber, secondNumber } = pendingTuplet;
      listener?.onTupletInput(Tuplet.get(noteValue.value, firstNumber, secondNumber)!, noteValue.isRest());
      setPendingTuplet(undefined);
    } else if (listener?.onNoteValueInput(noteValue) === false) {
      // Another rest may fit.
      return;
    }
    if (noteValue.isRest() && page === "rests") setPage("notes");
  };

  const press = (id: RhythmWheelButtonId) => {
    const element = rhythmWheelElements[id];
    if (element instanceof NoteValue) {
      writeNoteValue(element);
    } else if (element instanceof Tuplet) {
      setPendingTuplet(element === pendingTuplet ? undefined : element);
      if (page === "tuplets") setPage("notes");
    } else if (element === RhythmWheelSymbol.Rests) {
      togglePage("rests");
    } else if (element === RhythmWheelSymbol.Tuplets) {
      togglePage("tuplets");
    } else if (element === RhythmWheelSymbol.Dot) {
      listener?.onDotInput();
    } else if (element === RhythmWheelSymbol.DoubleDot) {
      listener?.onDoubleDotInput();
    } else {
      listener?.onTieInput();
    }
  };

  const pressOffered = (buttons: readonly RhythmWheelButtonId[]): boolean => {
    const id = buttons.find((button) => offered.has(button));
    if (id === undefined) return false;
    press(id);
    return true;
  };

  const toItem = (id: RhythmWheelButtonId): WheelButtonItem<RhythmWheelButtonId> => {
    const element = rhythmWheelElements[id];
    // While the tuplets are out of sight, the chosen ratio stands on the button that opens them.
    const standsForRatio = element === RhythmWheelSymbol.Tuplets && pendingTuplet && page !== "tuplets";
    const shown = standsForRatio ? pendingTuplet : element;
    return {
      id,
      content: <RhythmWheelFace element={shown} renderer={renderer!} />,
      style: shown === pendingTuplet ? { outline: "2px solid", outlineOffset: -2 } : undefined,
    };
  };

  const { mainWheel, smallWheel } = getRhythmWheelButtons(layout, page);
  return (
    <>
      {rhythmWheelShortcuts.map(({ buttons, ...shortcut }, place) => (
        <ScreenKey key={place} shortcut={shortcut} onPress={() => pressOffered(buttons)} />
      ))}
      {(["left", "right", "up", "down"] as const).map((direction) => (
        <ScreenKey
          key={direction}
          shortcut={{ key: `Arrow${direction}` }}
          onPress={() => listener?.onMovementInput(direction) ?? false}
          repeats={direction === "left" || direction === "right"}
        />
      ))}
      <span className="OnlyHeard" role="status">
        {pendingTuplet && nameMusicItem(pendingTuplet)}
      </span>
      {renderer && (
        <Wheel
          mainWheelButtons={mainWheel.map(toItem)}
          smallWheelButtons={smallWheel.map(toItem)}
          onClickHandler={press}
          animated={isNew && page === "notes"}
          tint={tint}
          theme={theme}
        />
      )}
    </>
  );
}
