import { useRef } from "react";
import { AppId } from "../../core/AppId";
import type { MeterLink } from "../../music/rhythm/meterChanges";
import { MixedMetersType } from "../../music/rhythm/MixedMetersType";
import { useChoiceDialog } from "../dialogs/useChoiceDialog";
import { useTexts } from "../useTexts";

const options = [
  { key: "mixed_meter_options_equal_note_durations", link: undefined },
  { key: "mixed_meter_options_equal_note_durations_tempo_displayed", link: MixedMetersType.EqualNoteDurations },
  { key: "mixed_meter_options_equal_beats", link: MixedMetersType.EqualBeats },
] as const;

/** Gives the way to ask how two bars in different meters are linked. The last answer is preselected. */
export function useMixedMeterOptionsDialog(): (onChosen: (link: MeterLink | undefined) => void) => void {
  const { getString } = useTexts(AppId.KIV);
  const ask = useChoiceDialog();
  const lastIndex = useRef<number>(undefined);
  return (onChosen) => {
    const title = getString("custom_drill_select_mixed_meter_helper_dialog", "custom_drills");
    const labels = options.map(({ key }) => getString(key, "custom_drills"));
    ask({ title, labels, selectedIndex: lastIndex.current }, (index) => {
      lastIndex.current = index;
      onChosen(options[index]!.link);
    });
  };
}
