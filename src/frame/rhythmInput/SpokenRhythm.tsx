import { useEffect, useState } from "react";
import type { RhythmInputHelper } from "../../music/input/RhythmInputHelper";
import type { PositionedStaff } from "../../music/staff/PositionedStaff";
import { describeLastGroup, describeMeters, describeStaff } from "../../training/describe/describeRhythm";
import { useTexts } from "../useTexts";

interface SpokenRhythmProps {
  /** Goes to the element that holds all that is written. */
  id?: string;
  staff: PositionedStaff | undefined;
  input: RhythmInputHelper;
}

/**
 * A staff for those who hear it read out. After each key it says what stands before the cursor: what was just written, or
 * what the next Backspace takes away. The meters are said when they change, since the clicks have to be heard.
 */
export function SpokenRhythm({ id, staff, input }: SpokenRhythmProps) {
  useTexts();
  const [last, setLast] = useState<{ staff?: PositionedStaff; moves: number }>({ moves: 0 });
  useEffect(() => input.watchCursor(() => setLast(({ moves }) => ({ staff, moves: moves + 1 }))), [input, staff]);

  const meters = staff && describeMeters(staff);
  const hasMoved = staff !== undefined && last.staff === staff;
  return (
    <>
      <p className="OnlyHeard" role="status">
        {meters}
      </p>
      <p className="OnlyHeard" id={id}>
        {staff && describeStaff(staff)}
      </p>
      <p className="OnlyHeard" role="status">
        {/* Another element each time, or the same words would be said only once. */}
        {hasMoved && <span key={last.moves}>{describeLastGroup(input.getItemsBehindCursor()) || meters}</span>}
      </p>
    </>
  );
}
