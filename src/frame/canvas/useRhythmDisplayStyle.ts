import { useState } from "react";
import { AppId } from "../../core/AppId";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { getRhythmDisplayStyle } from "../../music/notation/getDisplayStyle";
import type { RhythmDisplayStyle } from "../../music/notation/RhythmDisplayStyle";

/** The style of the settings. Where that is left to chance, it is drawn once for the screen. */
export function useRhythmDisplayStyle(): RhythmDisplayStyle {
  const [style] = useState(() => getRhythmDisplayStyle(SettingsStore.getState()[AppId.KIV].displayStyle));
  return style;
}
