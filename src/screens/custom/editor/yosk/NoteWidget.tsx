import { useCallback } from "react";
import { getNoteRowHeight, layoutNoteRow, type ChoiceCanvas } from "../../../../music/noteStaff/layoutChoices";
import { ChoiceStaff, type StaffLook } from "./ChoiceStaff";
import { SweepRow } from "./SweepRow";

const staffSpacing = 11;
/** Rows of nine and of ten notes both come as near to this as whole pixels for each note allow. */
const rowWidth = 430;

interface NoteWidgetProps {
  look: StaffLook;
  label: string;
  /** Has to stay the same list. */
  positions: readonly number[];
  selectedPositions: readonly number[];
  namePosition: (position: number) => string;
  /** Is told which of this widget's positions are selected. */
  onNewState: (selected: number[]) => void;
}

/** Whole notes on one staff, to choose from. */
export function NoteWidget({ look, label, positions, selectedPositions, namePosition, onNewState }: NoteWidgetProps) {
  const layout = useCallback((canvas: ChoiceCanvas) => layoutNoteRow(positions, staffSpacing, canvas), [positions]);
  const width = positions.length * Math.round(rowWidth / positions.length);
  return (
    <SweepRow
      label={label}
      row={{ items: positions, selected: selectedPositions }}
      nameItem={namePosition}
      onNewState={onNewState}
    >
      <ChoiceStaff look={look} width={width} height={getNoteRowHeight(positions, staffSpacing)} layout={layout} />
    </SweepRow>
  );
}
