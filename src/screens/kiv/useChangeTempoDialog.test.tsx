// @vitest-environment jsdom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { DialogProvider } from "../../frame/dialogs/DialogProvider";
import { useChangeTempoDialog } from "./useChangeTempoDialog";

function Drill({ onResult }: { onResult: (tempo: number | false) => void }) {
  const open = useChangeTempoDialog(66, onResult);
  return <button onClick={() => open(90)}>open</button>;
}

const click = (text: string) => fireEvent.click(screen.getAllByText(text).at(-1)!);
const slideTo = (value: number) => fireEvent.change(screen.getByRole("slider"), { target: { value } });

test("each opening reports once, and knows nothing of the one before", () => {
  const onResult = vi.fn<(tempo: number | false) => void>();
  render(
    <DialogProvider>
      <Drill onResult={onResult} />
    </DialogProvider>,
  );
  click("open");
  slideTo(120);
  click("dialog_ok");
  click("open");
  fireEvent.keyDown(screen.getAllByText("dialog_change_tempo_text").at(-1)!, { key: "Escape" });
  for (const button of ["dialog_ok", "dialog_reset", "dialog_cancel"]) {
    click("open");
    click(button);
  }
  expect(onResult.mock.calls.flat()).toEqual([120, false, 90, 66, false]);
});

test("the dialog of a drill that is left reports nothing, as that could start the drill again", async () => {
  const onResult = vi.fn<(tempo: number | false) => void>();
  const { rerender } = render(
    <DialogProvider>
      <Drill onResult={onResult} />
    </DialogProvider>,
  );
  click("open");
  await act(async () => rerender(<DialogProvider>another screen</DialogProvider>));
  expect(screen.getByText("dialog_ok").closest("[inert]")).not.toBeNull();
  expect(onResult).not.toHaveBeenCalled();
});
