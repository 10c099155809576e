import { useEffect } from "react";
import { useStore } from "zustand";
import { MIDIHelper, type MIDIApp } from "../audio/midi/MIDIHelper";
import type { MIDIInputListener } from "../audio/midi/MIDIInputListener";
import { SettingsStore } from "../core/stores/SettingsStore";

/** A screen that follows within this time takes the instrument over as it is. */
const takeoverMs = 500;
let turningOff: ReturnType<typeof setTimeout> | undefined;

/** Lets a screen hear MIDI instruments, if the user has turned them on for the app. Make the listener only once. */
export function useMIDIInput(app: MIDIApp, listener: MIDIInputListener): void {
  const isMIDIEnabled = useStore(SettingsStore, (state) => state[app].isMIDIEnabled);
  useEffect(() => {
    if (!isMIDIEnabled) return;
    clearTimeout(turningOff);
    MIDIHelper.init(app);
    MIDIHelper.setListener(listener);
    return () => {
      turningOff = setTimeout(() => {
        if (MIDIHelper.getListener() !== listener) return;
        MIDIHelper.setListener(undefined);
        MIDIHelper.disable();
      }, takeoverMs);
    };
  }, [app, listener, isMIDIEnabled]);
}
