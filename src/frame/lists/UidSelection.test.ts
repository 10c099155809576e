/*
 * Replays short strings of clicks and keys on a list of five uids and checks what ends up selected
 * and where the anchor lies. `select` starts with nothing selected and hands the result of each
 * input on to the next one. The later tests build their starting point the same way, then call
 * `sweep`, `within` or `getTargets` on it.
 */
import { expect, test } from "vitest";
import { UidSelection } from "./UidSelection";

const uids = ["A", "B", "C", "D", "E"];

/** "B shift+down": a click on B, then a key. */
function select(inputs: string): UidSelection {
  return inputs.split(" ").reduce((selection, input) => {
    const [shift, ctrl] = [input.includes("shift+"), input.includes("ctrl+")];
    // The modifiers are looked up anywhere in the input, so their order is free; the name has to
    // come last.
    const name = input.split("+").at(-1)!;
    // A key gives a pair, of which only the selection is needed here, not the uid it arrived at.
    if (name === "up" || name === "down") return selection.step(name === "up" ? -1 : 1, shift)[0];
    if (name === "home" || name === "end") return selection.jump(name === "home" ? -1 : 1, shift)[0];
    return selection.click(name, { shift, ctrl });
  }, new UidSelection(uids));
}

// In "C shift+up shift+down shift+down", the first key adds B, the second takes B back because the
// anchor is the moving end, and the third adds D: "CD".
test.each([
  { inputs: "B D", selected: "D", anchor: "D" },
  { inputs: "B B", selected: "", anchor: undefined },
  { inputs: "B shift+D C", selected: "C", anchor: "C" },
  { inputs: "D ctrl+B", selected: "BD", anchor: "B" },
  { inputs: "D ctrl+B ctrl+B", selected: "D", anchor: "D" },
  { inputs: "shift+C", selected: "ABC", anchor: "C" },
  { inputs: "C shift+E shift+A", selected: "ABCDE", anchor: "E" },
  { inputs: "D shift+B", selected: "BCD", anchor: "D" },
  { inputs: "A ctrl+C shift+D", selected: "CD", anchor: "D" },
  { inputs: "A ctrl+C ctrl+shift+D", selected: "ACD", anchor: "D" },
  { inputs: "down", selected: "A", anchor: "A" },
  { inputs: "up", selected: "E", anchor: "E" },
  { inputs: "E down", selected: "E", anchor: "E" },
  { inputs: "B shift+down shift+down shift+up", selected: "BC", anchor: "C" },
  { inputs: "B shift+up shift+up", selected: "AB", anchor: "A" },
  { inputs: "C shift+up shift+down shift+down", selected: "CD", anchor: "D" },
  { inputs: "A ctrl+E shift+up", selected: "DE", anchor: "D" },
  { inputs: "shift+home", selected: "ABCDE", anchor: "E" },
  { inputs: "C shift+end", selected: "CDE", anchor: "E" },
  { inputs: "C shift+end home", selected: "A", anchor: "A" },
])("$inputs selects $selected", ({ inputs, selected, anchor }) => {
  const selection = select(inputs);
  // Joined in the order of the list, not of the clicks: "D ctrl+B" gives "BD".
  expect([selection.selected.join(""), selection.anchor]).toEqual([selected, anchor]);
});

test("a rubber band lets go of what it has left, except what was selected to be kept", () => {
  // E goes, as it is neither touched nor kept; A stays only because it is kept.
  const swept = select("A ctrl+E").sweep(["B", "C"], ["A"]);
  expect(swept.selected).toEqual(["A", "B", "C"]);
  expect(swept.sweep(["B"], ["A"]).selected).toEqual(["A", "B"]);
});

test("the selection follows a new order and forgets what has left the list", () => {
  // C was the anchor. Without it, the one selected before it takes over: B.
  const selection = select("A ctrl+B ctrl+C").within(["D", "B", "A"]);
  expect([selection.selected, selection.anchor]).toEqual([["B", "A"], "B"]);
});

test("an operation on a card takes the selection only when the card is part of it", () => {
  const selection = select("A ctrl+C");
  expect([selection.getTargets("C"), selection.getTargets("B")]).toEqual([["A", "C"], ["B"]]);
});
