import ButtonBase from "@mui/material/ButtonBase";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Radio from "@mui/material/Radio";
import { type KeyboardEvent, useEffect, useRef, useState } from "react";
import "./ChoiceDialog.css";

export interface Choices {
  readonly title: string;
  readonly labels: readonly string[];
  readonly selectedIndex?: number;
  /** Where the focus begins when nothing is selected. */
  readonly startIndex?: number;
}

/** More of them go on in the next column. */
const maxRows = 12;

const arrowSteps: Readonly<Record<string, number>> = {
  ArrowUp: -1,
  ArrowDown: 1,
  ArrowLeft: -maxRows,
  ArrowRight: maxRows,
};

/** Radio buttons that answer at once. The arrows only move the focus, or the first of them would end the dialog. */
export function ChoiceDialog(props: Choices & { onChoose: (index: number) => void }) {
  const { title, labels, selectedIndex, startIndex = 0, onChoose } = props;
  const [focusedIndex, setFocusedIndex] = useState(selectedIndex ?? startIndex);
  const focused = useRef<HTMLButtonElement>(null);
  useEffect(() => focused.current?.focus(), [focusedIndex]);

  const moveFocus = (event: KeyboardEvent) => {
    const step = arrowSteps[event.key];
    if (!step || event.altKey) return;
    event.preventDefault();
    if (focusedIndex + step in labels) setFocusedIndex(focusedIndex + step);
  };
  return (
    <>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        <div
          className="ChoiceDialog"
          role="radiogroup"
          aria-label={title}
          style={{ gridTemplateRows: `repeat(${Math.min(labels.length, maxRows)}, auto)` }}
        >
          {labels.map((label, index) => (
            <ButtonBase
              key={label}
              ref={index === focusedIndex ? focused : undefined}
              className="ChoiceDialog__Choice"
              role="radio"
              aria-checked={index === selectedIndex}
              tabIndex={index === focusedIndex ? 0 : -1}
              onKeyDown={moveFocus}
              onClick={() => onChoose(index)}
            >
              <span inert aria-hidden>
                <Radio size="small" checked={index === selectedIndex} />
              </span>
              {label}
            </ButtonBase>
          ))}
        </div>
      </DialogContent>
    </>
  );
}
