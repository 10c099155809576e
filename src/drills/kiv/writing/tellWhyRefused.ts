import { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import { getTexts } from "../../../core/texts/getTexts";
import { CantAddElementReason } from "../../../music/input/CantAddElementReason";

/** Tells the user that an item could not be written on the staff. */
export function tellWhyRefused(reason: CantAddElementReason): void {
  const { getString } = getTexts(AppId.KIV);
  displaySimpleSnack(
    reason === CantAddElementReason.TooManyNoteValues
      ? getString("drill_too_many_elements", "drill")
      : getString("drill_cant_add_element", "drill"),
  );
}
