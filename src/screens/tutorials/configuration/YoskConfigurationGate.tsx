import type { ReactNode } from "react";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { ConfigurationFragments } from "../../../core/stores/displayOnceIds";
import { DisplayOnceItems } from "../../../core/stores/DisplayOnceItems";
import { SettingsStore, type SettingValue } from "../../../core/stores/SettingsStore";
import { DisplayStyleConfigurationFragment } from "./DisplayStyleConfigurationFragment";
import { NoteInputStyleConfigurationFragment } from "./NoteInputStyleConfigurationFragment";

const app = AppId.YOSK;
const { NOTE_INPUT_STYLE, DISPLAY_STYLE } = ConfigurationFragments;

/** Before the first reading drill, asks once how the user wants to answer and what the music should look like. */
export function YoskConfigurationGate({ children }: { children: ReactNode }) {
  const due = useStore(getAppDataStore(app), ({ displayOnceItems }) =>
    [NOTE_INPUT_STYLE, DISPLAY_STYLE].find((id) => !DisplayOnceItems.hasBeenDisplayed(displayOnceItems, id)),
  );
  switch (due) {
    case NOTE_INPUT_STYLE:
      return (
        <NoteInputStyleConfigurationFragment onChoose={(value) => choose(due, { app, key: "noteInputStyle", value })} />
      );
    case DISPLAY_STYLE:
      return (
        <DisplayStyleConfigurationFragment onChoose={(value) => choose(due, { app, key: "displayStyle", value })} />
      );
    default:
      return children;
  }
}

function choose(id: string, setting: SettingValue): void {
  // The setting comes first: the flag lets the drill begin, which reads it.
  SettingsStore.dispatch({ type: "SetValue", payload: setting });
  getAppDataStore(app).dispatch({ type: "SetAsDisplayed", payload: { id, displayed: true } });
}
