// @vitest-environment jsdom
import { act, fireEvent, renderHook, screen, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { Bar } from "../../music/rhythm/Bar";
import { MixedMeterHelper } from "../../music/rhythm/MixedMeterHelper";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { DialogProvider } from "../dialogs/DialogProvider";
import { isDialogOpen } from "../dialogs/isDialogOpen";
import { useMeterDialogs } from "./useMeterDialogs";

const { TS_3_4, TS_4_4, TS_6_8 } = TimeSignature;

function askAfterCommonTime(allowed?: TimeSignature[]) {
  const onChosen = vi.fn();
  const { result } = renderHook(() => useMeterDialogs(allowed), { wrapper: DialogProvider });
  act(() => result.current(new Bar(TS_4_4), onChosen));
  return onChosen;
}

const untilAllClosed = () => waitFor(() => expect(isDialogOpen()).toBe(false));

test("the arrows go through the allowed meters without choosing one", async () => {
  const onChosen = askAfterCommonTime([TS_6_8, TS_3_4]);
  const [first, second] = screen.getAllByRole("radio");
  expect(screen.getAllByRole("radio").map((radio) => radio.textContent)).toEqual(["3/4", "6/8"]);
  fireEvent.keyDown(first!, { key: "ArrowDown" });
  expect(document.activeElement).toBe(second);
  fireEvent.click(first!);
  await untilAllClosed();
  expect(onChosen.mock.calls).toEqual([[TS_3_4, undefined]]);
});

test("the focus begins at the present meter, which is no answer yet", () => {
  askAfterCommonTime();
  expect(document.activeElement!.textContent).toBe("4/4");
  expect(screen.queryByRole("radio", { checked: true })).toBeNull();
});

test.each([
  { answer: "equal beats", calls: [[TS_6_8, MixedMeterHelper.getEqualBeatHelper(TS_4_4, TS_6_8)]] },
  { answer: "Escape", calls: [] },
])("6/8 is followed by the question about the link, answered with $answer", async ({ answer, calls }) => {
  const onChosen = askAfterCommonTime([TS_6_8]);
  fireEvent.click(screen.getByRole("radio"));
  await waitFor(() => expect(screen.getAllByRole("radio")).toHaveLength(3));
  const last = screen.getAllByRole("radio")[2]!;
  if (answer === "Escape") fireEvent.keyDown(last, { key: "Escape" });
  else fireEvent.click(last);
  await untilAllClosed();
  expect(onChosen.mock.calls).toEqual(calls);
});
