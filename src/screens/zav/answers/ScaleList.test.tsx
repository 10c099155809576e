// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";
import { ScaleList } from "./ScaleList";

const scales = Array.from({ length: 14 }, (_, type: ScaleType) => new Scale(type));

test.each([
  { height: 717, columns: [7, 7] },
  { height: 718, columns: [14] },
])("in $height px there are columns of $columns answers", ({ height, columns }) => {
  vi.spyOn(Element.prototype, "getBoundingClientRect").mockReturnValue(new DOMRect(0, 0, 800, height));
  const onScaleClick = vi.fn();
  const { container } = render(
    <ScaleList scales={scales} onScaleClick={onScaleClick} tint="" theme={ThemeMode.Light} />,
  );
  const lengths = Array.from(container.querySelectorAll(".ScaleList__Column"), (column) => {
    return column.querySelectorAll("button").length;
  });
  expect(lengths).toEqual(columns);

  fireEvent.click(screen.getAllByRole("button")[8]!);
  fireEvent.keyDown(document.body, { key: "0" });
  fireEvent.keyDown(document.body, { key: "4", altKey: true });
  fireEvent.keyDown(document.body, { key: "5", altKey: true });
  expect(onScaleClick.mock.calls.flat()).toEqual([scales[8], scales[9], scales[13]]);
});
