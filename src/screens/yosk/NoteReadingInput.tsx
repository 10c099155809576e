import { Fragment, useMemo } from "react";
import { useStore } from "zustand";
import type { MIDIInputListener } from "../../audio/midi/MIDIInputListener";
import { AppId } from "../../core/AppId";
import { NoteInputStyle } from "../../core/choices/NoteInputStyle";
import { KeyModifier } from "../../core/KeyboardShortcut";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { toNanos } from "../../core/utils/time";
import type { NoteReadingRun } from "../../drills/yosk/NoteReadingRun";
import { isDialogOpen } from "../../frame/dialogs/isDialogOpen";
import { callsBFlatB } from "../../frame/drill/shortcuts/listAnswerShortcuts";
import { ScreenKey } from "../../frame/keyboard/ScreenKey";
import type { PlayedDrill } from "../../frame/drill/useDrillRun";
import { NoteNameWheel } from "../../frame/noteInput/NoteNameWheel";
import { NoteReadingKeyboard } from "../../frame/noteInput/NoteReadingKeyboard";
import { useMIDIInput } from "../../frame/useMIDIInput";
import { Alteration } from "../../music/pitch/Alteration";
import { NoteName } from "../../music/pitch/NoteName";

const { C, D, E, F, G, A, B } = NoteName;

/** H is what Germans call B, and is taken for it in every naming. */
const letterKeys = Object.entries({ a: A, b: B, c: C, d: D, e: E, f: F, g: G, h: B });

/** All ways to answer: the wheel or the piano on the screen, the computer's keys, and MIDI instruments. */
export function NoteReadingInput({ drill: { run, theme, actionBarColor } }: { drill: PlayedDrill<NoteReadingRun> }) {
  const { noteInputStyle, noteNames, useSmartKeyboard } = useStore(SettingsStore, (settings) => settings[AppId.YOSK]);
  const instrument = useMemo<MIDIInputListener>(
    () => ({
      onNoteOn(letter, alteration, octave, _velocity, timeNanos) {
        // Like the computer's keys, an instrument answers no note that a dialog hides.
        if (!isDialogOpen()) run.onMIDINoteInput({ letter, alteration, octave }, timeNanos);
      },
    }),
    [run],
  );
  useMIDIInput(AppId.YOSK, instrument);

  const onNatural = (letter: NoteName) => run.onNoteInput(letter);
  const onAltered = (letter: NoteName) => run.onAlteredNoteInput(letter);
  const onKey = (key: string, letter: NoteName, { shiftKey, timeStamp }: KeyboardEvent) => {
    const timeNanos = toNanos(timeStamp);
    if (key === "b" && callsBFlatB(noteNames)) return run.onNoteInput(B, Alteration.Flat, timeNanos);
    return shiftKey
      ? run.onAlteredNoteInput(letter, true, timeNanos)
      : run.onNoteInput(letter, Alteration.Natural, timeNanos);
  };
  return (
    <div className="NoteReading__InputZone">
      {noteInputStyle === NoteInputStyle.Wheel ? (
        <div className="NoteReading__InputWheel">
          <NoteNameWheel
            language={noteNames}
            alterationType={run.getAlterationType()}
            onNoteInput={onNatural}
            onAlteredNoteInput={onAltered}
            tint={actionBarColor}
            theme={theme}
          />
        </div>
      ) : (
        <div className="NoteReading__InputKeyboard">
          <NoteReadingKeyboard
            smartKeyboardConfiguration={useSmartKeyboard ? run.config.smartKeyboardConfiguration : undefined}
            noteNameLanguage={noteNames}
            noNoteNames={noteInputStyle === NoteInputStyle.KeyboardPure}
            onWhiteKeyInput={onNatural}
            onBlackKeyInput={onAltered}
            theme={theme}
          />
        </div>
      )}
      {letterKeys.map(([key, letter]) => (
        <Fragment key={key}>
          <ScreenKey shortcut={{ key }} onPress={(event) => onKey(key, letter, event)} />
          <ScreenKey
            shortcut={{ key, modifiers: [KeyModifier.Shift] }}
            onPress={(event) => onKey(key, letter, event)}
          />
        </Fragment>
      ))}
    </div>
  );
}
