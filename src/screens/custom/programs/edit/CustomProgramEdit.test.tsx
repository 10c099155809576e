// @vitest-environment jsdom
import { fireEvent, render, screen, waitFor } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test } from "vitest";
import { startAppForTests } from "../../../../app/startAppForTests";
import { AppId } from "../../../../core/AppId";
import { programForTests } from "../../../../drills/custom/programForTests";
import { DialogProvider } from "../../../../frame/dialogs/DialogProvider";
import { programStoreForTests } from "../../../../training/programs/programStoreForTests";
import { CustomProgramEdit } from "./CustomProgramEdit";

beforeEach(startAppForTests);

test.each([
  { switched: ["custom_program_with_chapters"], losses: ["custom_program_chapters_warning_text"] },
  {
    switched: ["custom_program_with_chapters", "custom_program_stars"],
    losses: ["custom_program_chapters_warning_text", "custom_program_save_warning_text"],
  },
  { switched: ["custom_program_leaderboards"], losses: [], saved: { leaderboards: false } },
  { switched: ["custom_program_free_progression"], losses: [], saved: { progressiveUnlocking: true } },
])("saving after a press on $switched asks before it deletes $losses", async ({ switched, losses, saved }) => {
  const program = programForTests({ one: ["a"] });
  const helper = await programStoreForTests([program]);
  render(
    <MemoryRouter>
      <DialogProvider>
        <CustomProgramEdit app={AppId.ZAV} program={program} />
      </DialogProvider>
    </MemoryRouter>,
  );
  for (const name of switched) fireEvent.click(screen.getByRole("switch", { name: new RegExp(name) }));
  fireEvent.click(screen.getAllByText("dialog_save")[0]!);
  if (losses.length > 0) {
    const question = await screen.findByRole("dialog");
    for (const loss of losses) expect(question.textContent).toContain(loss);
    // Another device adds a description while the question stands.
    await helper.changeProgram("p", (stored) => (stored.description = "From fourths to sixths"));
    expect(program.chapters).toHaveLength(1);
    fireEvent.click(screen.getAllByText("dialog_save").at(-1)!);
    await waitFor(() => expect(program.chapters).toHaveLength(0));
    expect(program.description).toBe("From fourths to sixths");
  } else {
    await waitFor(() => expect(program).toMatchObject(saved!));
  }
});
