/*
 * Draws the title of the tool with a select for each of its two numbers. Both selects offer the
 * same range and report a choice through their own callback. The chosen numbers belong to the
 * parent.
 */
import { useId } from "react";
import { AppId } from "../../../core/AppId";
import { listRange } from "../../../core/utils/listNumbers";
import { polyrhythmNumbers } from "../../../drills/kiv/polyrhythms/PolyrhythmsState";
import { EntrySelect } from "../../../frame/options/EntrySelect";
import { useTexts } from "../../../frame/useTexts";

/**
 * Built once when the module loads and shared by both selects, since the range is fixed.
 */
const numbers = listRange(polyrhythmNumbers.min, polyrhythmNumbers.max).map((value) => ({
  value,
  label: String(value),
}));

interface PolyrhythmsTitleProps {
  /**
   * Nothing is stored here: after a choice, the select shows the new number only when the parent
   * passes it back in.
   */
  firstNumber: number;
  secondNumber: number;
  onFirstNumberChange: (number: number) => void;
  onSecondNumberChange: (number: number) => void;
}

/** "Polyrhythm: 4 : 3", where both numbers can be chosen. */
export function PolyrhythmsTitle(props: PolyrhythmsTitleProps) {
  const { firstNumber, secondNumber, onFirstNumberChange, onSecondNumberChange } = props;
  const { getString } = useTexts(AppId.KIV);
  return (
    <div className="Polyrhythms__Title">
      {getString("polyrhythm_title", "polyrhythms")}
      <NumberSelect
        name={getString("polyrhythm_first_number", "polyrhythms")}
        value={firstNumber}
        onChange={onFirstNumberChange}
      />
      :
      <NumberSelect
        name={getString("polyrhythm_second_number", "polyrhythms")}
        value={secondNumber}
        onChange={onSecondNumberChange}
      />
    </div>
  );
}

/**
 * The name is not visible, but a hidden element can still label another one by its id. useId gives
 * each of the two selects an id of its own; with a shared one, both would be announced by the same
 * name.
 */
function NumberSelect({ name, value, onChange }: { name: string; value: number; onChange: (value: number) => void }) {
  const labelId = useId();
  return (
    <>
      <span id={labelId} hidden>
        {name}
      </span>
      <EntrySelect entries={numbers} value={value} disabled={false} labelId={labelId} onChange={onChange} />
    </>
  );
}
