// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { LeaderboardArray } from "./LeaderboardArray";
import { LeaderboardArrayRow } from "./LeaderboardArrayRow";

test("a click is answered once: by its column or, where that has no answer, by the first", () => {
  const answered: string[] = [];
  render(
    <LeaderboardArray title="Scales" leftColumnTitle="Name" is3Cols isCustomProgramLeaderboard>
      <LeaderboardArrayRow
        col1Value="Ada"
        col2Value={3}
        col3Value="900"
        onCol1Click={() => answered.push("name")}
        onCol2Click={() => answered.push("stars")}
      />
    </LeaderboardArray>,
  );
  const stars = screen.getByLabelText("3 / 5");
  for (const target of [screen.getByText("Ada"), stars, screen.getByText("900")]) fireEvent.click(target);
  expect(answered).toEqual(["name", "stars", "name"]);
  expect(stars.querySelectorAll("path[fill=currentColor]")).toHaveLength(3);
});
