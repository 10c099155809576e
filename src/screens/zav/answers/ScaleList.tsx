import { Fragment, useRef, useState } from "react";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { useResize } from "../../../frame/useResize";
import { useTexts } from "../../../frame/useTexts";
import type { Scale } from "../../../music/pitch/Scale";
import { PlaceKeys } from "./PlaceKeys";
import "./ScaleList.css";
import { ScaleListItem } from "./ScaleListItem";

interface ScaleListProps {
  scales: readonly Scale[];
  onScaleClick: (scale: Scale) => void;
  /** Colour of the names. */
  tint: string;
  theme: ThemeMode;
}

// In px, as the style sheet has them
const spaceAround = 16;
const itemHeight = 48;
const separatorHeight = 1;

/** The answers of the drills on scales: a column, or two where it would be too long. */
export function ScaleList({ scales, onScaleClick, tint, theme }: ScaleListProps) {
  const list = useRef<HTMLDivElement>(null);
  const [height, setHeight] = useState<number>();
  const onSize = (_width: number, newHeight: number) => setHeight(newHeight);
  useResize(list, onSize, onSize);
  useTexts();

  const columns = height === undefined ? [] : splitIntoColumns(scales, height);
  return (
    <div
      ref={list}
      className={`ScaleList ScaleList--${theme}${columns.length > 1 ? " ScaleList--twoCols" : ""}`}
      style={{ color: tint }}
    >
      <div className="ScaleList__Inner" role="group">
        {columns.map((column, place) => (
          <Fragment key={place}>
            {place > 0 && <div className="ScaleList__ColumnSeparator" />}
            <div className="ScaleList__Column">
              {column.map((scale, row) => (
                <Fragment key={scale.getType()}>
                  {row > 0 && <div className="ScaleList__Separator" />}
                  <ScaleListItem scale={scale} onClick={() => onScaleClick(scale)} />
                </Fragment>
              ))}
            </div>
          </Fragment>
        ))}
      </div>
      <PlaceKeys count={scales.length} onPress={(place) => onScaleClick(scales[place]!)} />
    </div>
  );
}

function splitIntoColumns(scales: readonly Scale[], height: number): (readonly Scale[])[] {
  const itemsPerColumn = Math.floor((height - 2 * spaceAround) / (itemHeight + separatorHeight));
  if (scales.length <= itemsPerColumn) return [scales];
  const half = Math.ceil(scales.length / 2);
  return [scales.slice(0, half), scales.slice(half)];
}
