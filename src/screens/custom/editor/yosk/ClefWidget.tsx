import { useCallback } from "react";
import { capitalize } from "../../../../core/utils/texts";
import { getClefName } from "../../../../drills/yosk/readingSubjects";
import { layoutClefRow, type ChoiceCanvas } from "../../../../music/noteStaff/layoutChoices";
import type { Clef } from "../../../../music/pitch/Clef";
import { editorClefs } from "../../../../training/editor/yosk/clefChoice";
import { ChoiceStaff, type StaffLook } from "./ChoiceStaff";
import { SweepRow } from "./SweepRow";

const height = 108;
const layoutAllClefs = (canvas: ChoiceCanvas) => layoutClefRow(editorClefs, canvas);

interface ClefWidgetProps {
  look: StaffLook;
  label: string;
  selectedClefs: readonly Clef[];
  onNewState: (selected: Clef[]) => void;
}

/** All clefs on one staff, to choose from. */
export function ClefWidget({ look, label, selectedClefs, onNewState }: ClefWidgetProps) {
  return (
    <SweepRow
      label={label}
      row={{ items: editorClefs, selected: selectedClefs }}
      nameItem={(clef) => capitalize(getClefName(clef))}
      onNewState={onNewState}
    >
      <ChoiceStaff look={look} width={434} height={height} layout={layoutAllClefs} />
    </SweepRow>
  );
}

interface ClefButtonProps {
  look: StaffLook;
  clef: Clef;
  label: string;
  onClick: () => void;
}

export function ClefButton({ look, clef, label, onClick }: ClefButtonProps) {
  const layout = useCallback((canvas: ChoiceCanvas) => layoutClefRow([clef], canvas), [clef]);
  return (
    <button type="button" className="StaffChoice" title={label} aria-label={label} onClick={onClick}>
      <ChoiceStaff look={look} width={54} height={height} layout={layout} />
    </button>
  );
}
