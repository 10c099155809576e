import { useCallback } from "react";
import type { NoteNaming } from "../../../../core/choices/NoteNaming";
import { buildStringForDisplay } from "../../../../core/texts/displayMarkup";
import { capitalize } from "../../../../core/utils/texts";
import { RichText } from "../../../../frame/RichText";
import { layoutLoneKeySignature, type ChoiceCanvas } from "../../../../music/noteStaff/layoutChoices";
import type { KeySignature } from "../../../../music/pitch/KeySignature";
import { nameKeySignature } from "../../../../training/describe/describeYoskDrill";
import { ChoiceStaff, type StaffLook } from "./ChoiceStaff";

interface KeySignatureWidgetProps {
  look: StaffLook;
  keySignature: KeySignature;
  noteNameLanguage: NoteNaming;
  selected: boolean;
  onClick: () => void;
}

/** A button with the sharps or flats of a key, and its name below. */
export function KeySignatureWidget({
  look,
  keySignature,
  noteNameLanguage,
  selected,
  onClick,
}: KeySignatureWidgetProps) {
  const layout = useCallback((canvas: ChoiceCanvas) => layoutLoneKeySignature(keySignature, canvas), [keySignature]);
  const name = capitalize(nameKeySignature(keySignature, noteNameLanguage));
  return (
    <button type="button" className="KeySignatureWidget StaffChoice" aria-pressed={selected} onClick={onClick}>
      <ChoiceStaff look={look} width={66} height={72} layout={layout} />
      <span className="KeySignatureWidget__Text">
        <RichText markup={buildStringForDisplay(name)} />
      </span>
    </button>
  );
}
