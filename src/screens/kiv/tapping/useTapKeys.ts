import { useState } from "react";
import type { MIDIInputListener } from "../../../audio/midi/MIDIInputListener";
import { AppId } from "../../../core/AppId";
import { toNanos } from "../../../core/utils/time";
import type { Hand } from "../../../drills/kiv/tapping/voices";
import { useScreenKey } from "../../../frame/keyboard/ScreenKey";
import { useMIDIInput } from "../../../frame/useMIDIInput";

interface TapKeys {
  /** Space lies at the left hand, Enter at the right one. */
  onKey: (timeNanos: number, hand: Hand) => void;
  /** The first one that is given stays for as long as the screen. */
  onMIDINote: (timeNanos: number, octave: number) => void;
}

/** The keys on which a rhythm can be tapped. Times are those at which they went down, however busy the page was. */
export function useTapKeys({ onKey, onMIDINote }: TapKeys): void {
  const pressWith = (hand: Hand) => (event: KeyboardEvent) => {
    onKey(toNanos(event.timeStamp), hand);
    return true;
  };
  useScreenKey({ key: " " }, pressWith("left"));
  useScreenKey({ key: "Enter" }, pressWith("right"));

  const [listener] = useState<MIDIInputListener>(() => ({
    onNoteOn: (_note, _alteration, octave, _velocity, timeNanos) => onMIDINote(timeNanos, octave),
  }));
  useMIDIInput(AppId.KIV, listener);
}
