import ButtonBase from "@mui/material/ButtonBase";
import { useRef, type MouseEvent, type ReactNode } from "react";
import { buildStringForDisplay } from "../../../core/texts/displayMarkup";
import { RichText } from "../../../frame/RichText";
import "./CircleButton.css";

interface CircleButtonProps {
  /** With the marks of raised parts and accidentals. */
  text: string;
  /** The name in full, which is read out after a text that is a symbol, and shown as its tooltip. */
  name?: string;
  selected: boolean;
  /** Shown in a dot when it is above 1. */
  weight?: number;
  smallText?: boolean;
  /** Is told how long ago this button was clicked before. */
  onClick: (elapsedMs: number) => void;
}

/** A round button that is selected or not, in the editor's tint. */
export function CircleButton({ text, name, selected, weight = 1, smallText, onClick }: CircleButtonProps) {
  const lastClickMs = useRef(-Infinity);
  const click = ({ timeStamp }: MouseEvent) => {
    // By the times of the events: a slow redraw between two clicks must not make them slow clicks.
    onClick(timeStamp - lastClickMs.current);
    lastClickMs.current = timeStamp;
  };
  const modifiers = [selected && "CircleButton--selected", smallText && "CircleButton--smallText"];
  const hasDot = selected && weight > 1;
  return (
    <ButtonBase
      className={["CircleButton", ...modifiers.filter(Boolean)].join(" ")}
      aria-pressed={selected}
      onClick={click}
    >
      <span title={name}>
        <RichText markup={buildStringForDisplay(text)} />
      </span>
      {name && <span className="CircleButton__Name">{name}</span>}
      {hasDot && (
        <span className="CircleButton__Dot" role="img" aria-label={`×${weight}`}>
          {weight}
        </span>
      )}
    </ButtonBase>
  );
}

interface CircleButtonGridProps {
  buttons: readonly ReactNode[];
  /** For each column, how many buttons stand in each of its rows. Rows for which no button is left are left out. */
  columns: readonly (readonly number[])[];
}

/** Sets buttons out in centred rows, the first column first. */
export function CircleButtonGrid({ buttons, columns }: CircleButtonGridProps) {
  const waiting = [...buttons];
  const rowsByColumn = columns.map((lengths) =>
    lengths.map((length) => waiting.splice(0, length)).filter((row) => row.length > 0),
  );
  return (
    <div className="CircleButtonColumns">
      {rowsByColumn.map((rows, column) => (
        <div key={column} className="CircleButtonColumn">
          {rows.map((row, place) => (
            <div key={place} className="CircleButtonRow">
              {row}
            </div>
          ))}
        </div>
      ))}
    </div>
  );
}
