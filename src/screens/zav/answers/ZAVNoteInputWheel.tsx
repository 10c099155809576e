import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { KeyModifier, type KeyboardShortcut } from "../../../core/KeyboardShortcut";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import type { TextKey } from "../../../core/texts/TextKey";
import { ScreenKey } from "../../../frame/keyboard/ScreenKey";
import { callsBFlatB, getNoteKey } from "../../../frame/drill/shortcuts/listAnswerShortcuts";
import { NaturalSignIcon } from "../../../frame/icons/NaturalSignIcon";
import { useTexts } from "../../../frame/useTexts";
import { Wheel } from "../../../frame/wheel/Wheel";
import { Alteration } from "../../../music/pitch/Alteration";
import { Note } from "../../../music/pitch/Note";
import { allLetters, NoteName } from "../../../music/pitch/NoteName";
import type { ZAVDrillRun } from "../../../drills/zav/ZAVDrillRun";
import type { PlayedDrill } from "../../../frame/drill/useDrillRun";

interface AlterationInput {
  readonly id: Alteration;
  readonly label: string;
  readonly nameKey: TextKey<"music_items">;
  readonly shortcut: KeyboardShortcut;
}

/** Space and Enter take the natural in every drill. */
const alterations: readonly AlterationInput[] = [
  { id: Alteration.Sharp, label: "[[#]]", nameKey: "alteration_sharp", shortcut: { key: "s" } },
  {
    id: Alteration.Flat,
    label: "[[b]]",
    nameKey: "alteration_flat",
    shortcut: { key: "s", modifiers: [KeyModifier.Shift] },
  },
  { id: Alteration.DoubleSharp, label: "[[##]]", nameKey: "alteration_double_sharp", shortcut: { key: "x" } },
  {
    id: Alteration.DoubleFlat,
    label: "[[bb]]",
    nameKey: "alteration_double_flat",
    shortcut: { key: "x", modifiers: [KeyModifier.Shift] },
  },
];

interface ZAVNoteInputWheelProps {
  drill: PlayedDrill<ZAVDrillRun>;
  /** Both answer whether there was a use for it. Unless they are given, all goes into the answer. */
  onLetter?: (letter: NoteName) => boolean;
  onAlteration?: (alteration: Alteration) => boolean;
}

/** Writes the answer of a drill: each note by its letter, and then its accidental where it has one. */
export function ZAVNoteInputWheel({
  drill: { run, theme, actionBarColor },
  onLetter = (letter) => run.enterLetter(letter),
  onAlteration = (alteration) => run.enterAlteration(alteration),
}: ZAVNoteInputWheelProps) {
  const { getString } = useTexts();
  const naming = useStore(SettingsStore, (settings) => settings[AppId.ZAV].noteNames);
  const names = allLetters.map((letter) => Note.getName(letter, Alteration.Natural, 0, naming, false));
  // "Соль" needs more room than "Sol". All are written alike.
  const textSize = names.some((name) => name.length > 3) ? "smallish" : "normal";
  return (
    <>
      <Wheel<number>
        mainWheelButtons={allLetters.map((letter, place) => ({ id: letter, label: names[place], textSize }))}
        smallWheelButtons={alterations.map(({ id, label, nameKey }) => ({
          id,
          label,
          accessibleName: getString(nameKey, "music_items"),
        }))}
        centerButton={{
          id: Alteration.Natural,
          content: <NaturalSignIcon />,
          accessibleName: getString("alteration_natural", "music_items"),
        }}
        onClickHandler={(id, isSmallWheel, isCenterButton) => {
          if (isSmallWheel || isCenterButton) onAlteration(id);
          else onLetter(id);
        }}
        tint={actionBarColor}
        theme={theme}
      />
      {allLetters.map((letter) => (
        <ScreenKey key={letter} shortcut={{ key: getNoteKey(letter, naming) }} onPress={() => onLetter(letter)} />
      ))}
      {callsBFlatB(naming) && (
        <ScreenKey shortcut={{ key: "b" }} onPress={() => onLetter(NoteName.B) && onAlteration(Alteration.Flat)} />
      )}
      {alterations.map(({ id, shortcut }) => (
        <ScreenKey key={id} shortcut={shortcut} onPress={() => onAlteration(id)} />
      ))}
    </>
  );
}
