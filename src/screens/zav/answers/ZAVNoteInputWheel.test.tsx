// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import i18next from "i18next";
import { expect, test } from "vitest";
import texts from "../../../../assets/texts/en/music_items.json";
import { AppId } from "../../../core/AppId";
import { NoteNaming } from "../../../core/choices/NoteNaming";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import type { ZAVDrillRun } from "../../../drills/zav/ZAVDrillRun";
import { Alteration } from "../../../music/pitch/Alteration";
import { NoteName } from "../../../music/pitch/NoteName";
import { ZAVNoteInputWheel } from "./ZAVNoteInputWheel";

/** Draws the wheel and gives the list into which it writes. */
function open(noteNames: NoteNaming): string[] {
  SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.ZAV, key: "noteNames", value: noteNames } });
  const written: string[] = [];
  const run = {
    enterLetter: (letter: NoteName) => written.push(NoteName[letter]) > 0,
    enterAlteration: (alteration: Alteration) => written.push(Alteration[alteration]) > 0,
  } as unknown as ZAVDrillRun;
  render(
    <ZAVNoteInputWheel
      drill={{ run, drillProps: run.props, theme: ThemeMode.Light, actionBarColor: "", accentColor: "" }}
    />,
  );
  return written;
}

test.each([
  { naming: NoteNaming.English, keys: "abcdefgh", notes: "A B C D E F G" },
  // There "b" means B flat, which needs no other key for its sign.
  { naming: NoteNaming.German, keys: "abcdefgh", notes: "A B Flat C D E F G B" },
  { naming: NoteNaming.French, keys: "sSxX", notes: "Sharp Flat DoubleSharp DoubleFlat" },
])("with naming $naming the keys $keys write $notes", ({ naming, keys, notes }) => {
  const written = open(naming);
  for (const key of keys.split("")) {
    fireEvent.keyDown(document.body, { key, shiftKey: key !== key.toLowerCase() });
  }
  expect(written.join(" ")).toBe(notes);
});

test("every button writes what it shows", () => {
  const written = open(NoteNaming.French);
  const faces = [...document.querySelectorAll("button")].map((button) => {
    fireEvent.click(button);
    return button.textContent;
  });
  expect(faces.slice(0, 7).join(" ")).toBe("Do Ré Mi Fa Sol La Si");
  expect(written.join(" ")).toBe("C D E F G A B Sharp Flat DoubleSharp DoubleFlat Natural");
});

test("the signs have names that can be read aloud", async () => {
  await i18next.init({ lng: "en", resources: { en: { "zav-strings_music_items": texts.zav } } });
  const written = open(NoteNaming.English);
  for (const name of ["natural", "sharp", "flat", "double sharp", "double flat"]) {
    fireEvent.click(screen.getByRole("button", { name }));
  }
  expect(written.join(" ")).toBe("Natural Sharp Flat DoubleSharp DoubleFlat");
});
