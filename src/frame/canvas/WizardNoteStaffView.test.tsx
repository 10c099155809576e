// @vitest-environment jsdom
import { render } from "@testing-library/react";
import { createRef } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { NotesDisplayStyle } from "../../music/notation/NotesDisplayStyle";
import type { NoteStaffMarks } from "../../music/noteStaff/NoteStaffMarks";
import { listMarks, readPosition } from "../../music/noteStaff/readStaffForTests";
import { WizardNoteStaffView, type WizardNoteStaffViewHandle } from "./WizardNoteStaffView";

const painted = vi.hoisted((): NoteStaffMarks[] => []);
vi.mock("../../music/noteStaff/NoteStaffPainter", () => ({
  NoteStaffPainter: class {
    fontsLoaded = Promise.resolve();
    paint = (_context: unknown, marks: NoteStaffMarks) => painted.push(marks);
  },
}));

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("shows the notes that its page adds, and keeps them in another theme", () => {
  vi.useFakeTimers();
  vi.spyOn(Element.prototype, "clientWidth", "get").mockReturnValue(244);
  vi.spyOn(Element.prototype, "clientHeight", "get").mockReturnValue(122);
  vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockImplementation(function (this: HTMLCanvasElement) {
    return { canvas: this, clearRect() {} } as unknown as CanvasRenderingContext2D;
  });
  const staff = createRef<WizardNoteStaffViewHandle>();
  const style = new NotesDisplayStyle("modern");
  const view = (theme: ThemeMode) => <WizardNoteStaffView ref={staff} displayStyle={style} theme={theme} />;
  const getNextNotes = () => {
    vi.advanceTimersToNextFrame();
    const marks = painted.at(-1);
    return marks && listMarks(marks, "quarter").map((head) => `${readPosition(marks, head)} ${head.color}`);
  };

  const { rerender } = render(view(ThemeMode.Light));
  expect(getNextNotes()).toBeUndefined();
  staff.current!.setConfig({ numberOfDisplayableNotes: 2, notes: [2] });
  staff.current!.addNote(5);
  expect(getNextNotes()).toEqual(["2 #1C1C1C", "5 #1C1C1C"]);
  rerender(view(ThemeMode.Dark));
  expect(getNextNotes()).toEqual(["2 #AAAAAA", "5 #AAAAAA"]);
});
