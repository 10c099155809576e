import { getCircleItemXCoord, getCircleItemYCoord } from "../../core/utils/numbers";
import type { WheelButtonId, WheelButtonItem } from "./WheelButtonItem";
import { wheelTimes } from "./wheelAppearDuration";

export interface WheelButtons<Id extends WheelButtonId> {
  /** On the outer circle, from the top and clockwise. */
  mainWheelButtons: readonly WheelButtonItem<Id>[];
  smallWheelButtons?: readonly WheelButtonItem<Id>[];
  centerButton?: WheelButtonItem<Id>;
  /** Turns the outer buttons clockwise, in steps from one to the next. */
  mainWheelPositionDelta?: number;
  smallWheelPositionDelta?: number;
  /** Diameter of the inner circle as a fraction of the outer one. */
  smallWheelRelativeSize?: number;
}

export interface PlacedWheelButton<Id extends WheelButtonId> {
  item: WheelButtonItem<Id>;
  circle: "main" | "small" | "center";
  /** The middle of the button, in percent of the box that the outer circle fills. */
  x: number;
  y: number;
  /** Milliseconds from the start of the wheel. */
  fadeDelay: number;
  fadeDuration: number;
}

interface WheelLayout<Id extends WheelButtonId> {
  buttons: PlacedWheelButton<Id>[];
  /** Diameter of the inner circle as a fraction of the outer one, when there is one. */
  smallCircleSize?: number;
}

/** Lays out the places of a wheel's buttons, and the times at which they appear. */
export function layoutWheel<Id extends WheelButtonId>(wheel: WheelButtons<Id>): WheelLayout<Id> {
  const { mainWheelButtons, smallWheelButtons = [], centerButton } = wheel;
  const { mainWheelPositionDelta = 0, smallWheelPositionDelta = 0, smallWheelRelativeSize = 0.5 } = wheel;
  const { mainDelay, mainSpread, smallGap, smallSpread, centerGap, buttonFade, centerFade } = wheelTimes;

  const hasSmallCircle = smallWheelButtons.length > 0;
  const mainEnd = mainDelay + mainSpread;
  const smallDelay = mainEnd + smallGap;
  const circles = [
    {
      circle: "main",
      items: mainWheelButtons,
      positionDelta: mainWheelPositionDelta,
      radius: 50,
      delay: mainDelay,
      spread: mainSpread,
    },
    {
      circle: "small",
      items: smallWheelButtons,
      positionDelta: smallWheelPositionDelta,
      radius: 50 * smallWheelRelativeSize,
      delay: smallDelay,
      spread: smallSpread,
    },
  ] as const;

  const buttons = circles.flatMap(({ circle, items, positionDelta, radius, delay, spread }) =>
    items.map((item, index): PlacedWheelButton<Id> => {
      const place = index + positionDelta;
      return {
        item,
        circle,
        x: 50 + getCircleItemXCoord(place, items.length, radius),
        y: 50 + getCircleItemYCoord(place, items.length, radius),
        fadeDelay: delay + turnOf(place, items.length) * spread,
        fadeDuration: buttonFade,
      };
    }),
  );
  if (centerButton) {
    const circlesEnd = hasSmallCircle ? smallDelay + smallSpread : mainEnd;
    const turn = turnOf(mainWheelPositionDelta, mainWheelButtons.length);
    buttons.push({
      item: centerButton,
      circle: "center",
      x: 50,
      y: 50,
      fadeDelay: circlesEnd + centerGap + turn * mainSpread,
      fadeDuration: centerFade,
    });
  }
  return { buttons, smallCircleSize: hasSmallCircle ? smallWheelRelativeSize : undefined };
}

/** How far round the circle a place lies, from 0 up to 1; one before the top is nearly a whole turn. */
const turnOf = (place: number, count: number): number => (((place / count) % 1) + 1) % 1;
