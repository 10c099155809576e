import { Fragment, useMemo } from "react";
import { useStore } from "zustand";
import type { MIDIInputListener } from "../../audio/midi/MIDIInputListener";
import { AppId } from "../../core/AppId";
import { NoteInputStyle } from "../../core/choices/NoteInputStyle";
import { KeyModifier } from "../../core/KeyboardShortcut";
import { SettingsStore } from "../../core/stores/SettingsStore";
import type { NoteReadingRun } from "../../drills/yosk/NoteReadingRun";
import { isDialogOpen } from "../../frame/dialogs/isDialogOpen";
import { ScreenKey } from "../../frame/keyboard/ScreenKey";
import type { PlayedDrill } from "../../frame/drill/useDrillRun";
import { NoteNameWheel } from "../../frame/noteInput/NoteNameWheel";
import { NoteReadingKeyboard } from "../../frame/noteInput/NoteReadingKeyboard";
import { useMIDIInput } from "../../frame/useMIDIInput";
import { NoteName } from "../../music/pitch/NoteName";

const { C, D, E, F, G, A, B } = NoteName;

/** The same in every naming. H is what Germans call B. */
const letterKeys = Object.entries({ a: A, b: B, c: C, d: D, e: E, f: F, g: G, h: B });

/** All ways to answer: the wheel or the piano on the screen, the computer's keys, and MIDI instruments. */
export function NoteReadingInput({ drill: { run, theme, actionBarColor } }: { drill: PlayedDrill<NoteReadingRun> }) {
  const { noteInputStyle, noteNames, useSmartKeyboard } = useStore(SettingsStore, (settings) => settings[AppId.YOSK]);
  const instrument = useMemo<MIDIInputListener>(
    () => ({
      onNoteOn(letter, alteration, octave) {
        // Like the computer's keys, an instrument answers no note that a dialog hides.
        if (!isDialogOpen()) run.onMIDINoteInput({ letter, alteration, octave });
      },
    }),
    [run],
  );
  useMIDIInput(AppId.YOSK, instrument);

  const onNatural = (letter: NoteName) => run.onNoteInput(letter);
  const onAltered = (letter: NoteName) => run.onAlteredNoteInput(letter);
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
          <ScreenKey shortcut={{ key }} onPress={() => onNatural(letter)} />
          <ScreenKey
            shortcut={{ key, modifiers: [KeyModifier.Shift] }}
            onPress={() => run.onAlteredNoteInput(letter, true)}
          />
        </Fragment>
      ))}
    </div>
  );
}
