import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { useCallback } from "react";
import { flushSync } from "react-dom";
import { getAppButtonTypeFromColor } from "../../../../core/theme/appColors";
import { AppButton } from "../../../../frame/AppButton";
import { CanvasView } from "../../../../frame/canvas/CanvasView";
import { useScreenKey } from "../../../../frame/keyboard/ScreenKey";
import { Icon } from "../../../../frame/icons/Icon";
import { pen } from "../../../../frame/icons/pen";
import { PlusIcon } from "../../../../frame/lists/listIcons";
import type { PositionedStaff } from "../../../../music/staff/PositionedStaff";
import type { StaffRenderer } from "../../../../music/staff/StaffRenderer";
import type { EditorContext } from "../EditorContext";
import "./rhythmCards.css";

// What the list of rhythm elements and the list of fixed questions are both made of.

const keys = new WeakMap<object, string>();
let lastKey = 0;

/** Tells the card of an element or question from the others, wherever it moves and whatever it comes to hold. */
export function getCardKey(subject: object): string {
  if (!keys.has(subject)) keys.set(subject, String(++lastKey));
  return keys.get(subject)!;
}

interface CardStaffProps {
  staff: PositionedStaff;
  /** In CSS pixels. */
  size: { readonly width: number; readonly height: number };
  renderer: StaffRenderer | undefined;
  label: string;
  /** Who comes back from writing on this staff finds it in sight, and goes on from here with the keyboard. */
  wasJustEdited: boolean;
  onClick: () => void;
}

const takeFocus = (button: HTMLElement | null) => {
  button?.focus({ preventScroll: true });
  button?.scrollIntoView({ block: "center" });
};

/** The staff of a card, which opens the editor. */
export function CardStaff({ staff, size, renderer, label, wasJustEdited, onClick }: CardStaffProps) {
  const draw = useCallback(
    (context: CanvasRenderingContext2D) => renderer?.renderStaff(staff, context),
    [renderer, staff],
  );
  return (
    <button
      ref={wasJustEdited ? takeFocus : undefined}
      type="button"
      className="RhythmCard__Staff"
      aria-label={label}
      onClick={onClick}
    >
      <CanvasView {...size} draw={draw} transparent />
    </button>
  );
}

/** Takes a card out of its list at once. The others glide to their new places, and one of them gets the focus. */
function removeCard(button: HTMLElement, remove: () => void): void {
  const step = button.closest(".RhythmCards")!;
  const cards = [...step.querySelectorAll(".RhythmCard")];
  const place = cards.findIndex((card) => card.contains(button));
  const boxes = cards.map((card) => card.getBoundingClientRect());
  flushSync(remove);
  for (const [index, card] of cards.entries()) {
    const { x, y } = card.getBoundingClientRect();
    const from = `${boxes[index]!.x - x}px ${boxes[index]!.y - y}px`;
    if (card.isConnected) card.animate({ translate: [from, "0 0"] }, { duration: 200, easing: "ease-out" });
  }
  (cards[place + 1] ?? cards[place - 1] ?? step).querySelector("button")?.focus({ preventScroll: true });
}

export function DeleteCardButton({ label, onDelete }: { label: string; onDelete: () => void }) {
  return (
    <Tooltip title={label}>
      <IconButton
        size="small"
        // The second click of a double click would meet the button of the next card.
        onClick={({ currentTarget, detail }) => detail <= 1 && removeCard(currentTarget, onDelete)}
      >
        <Icon>
          <path {...pen} d="M5 7H19M10 4H14M7 7L7.8 20H16.2L17 7" />
        </Icon>
      </IconButton>
    </Tooltip>
  );
}

interface CustomTrainingAddCircleButtonProps {
  context: EditorContext;
  label: string;
  onClick: () => void;
}

/** The "+" key presses it, too. */
export function CustomTrainingAddCircleButton({ context, label, onClick }: CustomTrainingAddCircleButtonProps) {
  useScreenKey({ key: "+" }, () => {
    onClick();
    return true;
  });
  return (
    <div className="CustomTrainingAddCircleButton">
      <AppButton
        buttonType={getAppButtonTypeFromColor(context.actionBarColor)}
        theme={context.theme}
        circleButton
        width={52}
        height={52}
        aria-label={label}
        tooltip={label}
        onClick={onClick}
      >
        <PlusIcon />
      </AppButton>
    </div>
  );
}
