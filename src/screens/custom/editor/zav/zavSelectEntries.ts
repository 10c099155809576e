import { AppId } from "../../../../core/AppId";
import {
  buildStringForDisplay,
  closingAlterationTag,
  openingAlterationTag,
} from "../../../../core/texts/displayMarkup";
import { getString } from "../../../../core/texts/getString";
import type { SelectEntry } from "../../../../frame/options/selectEntries";
import { getScaleMarkup } from "../../../../music/pitch/getScaleMarkup";
import { Note } from "../../../../music/pitch/Note";
import { getNoteNaming } from "../../../../training/describe/describeCustomDrill";
import { dictationScales, dictationTonics } from "../../../../training/editor/zav/zavOptions";

export function getScaleEntries(): SelectEntry<number>[] {
  return dictationScales.map((scale) => ({ value: scale, label: buildStringForDisplay(getScaleMarkup(scale)) }));
}

export function getTonicEntries(): SelectEntry<number>[] {
  const naming = getNoteNaming(AppId.ZAV);
  const name = (id: number) => {
    const note = new Note(Note.getNoteFromId(id), Note.getAlterationFromId(id));
    return buildStringForDisplay(note.getNameForLanguage(naming, false, openingAlterationTag, closingAlterationTag));
  };
  return [
    { value: 0, label: getString("custom_drill_random_tonic", "custom_drills") },
    ...dictationTonics.map((id) => ({ value: id, label: name(id) })),
  ];
}
