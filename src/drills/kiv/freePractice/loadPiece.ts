import { type FreePracticeConfiguration, restoreFreePracticeConfig } from "./FreePracticeConfiguration";
import type { FreePracticeRun } from "./FreePracticeRun";
import { getOrigin, isSaved, loadSavedFreePracticeConfiguration, returnToOrigin } from "./savedConfigurations";
import { isBlank } from "./secondVoice";

/** Puts the piece before in the place of the present one. Answers like `loadPiece`. */
export type UndoLoading = () => Promise<UndoLoading | undefined>;

/** Puts a saved configuration in the place of the present piece. Answers with the undo where that would be lost. */
export function loadPiece(run: FreePracticeRun, uid: string): Promise<UndoLoading | undefined> {
  return replacePiece(run, async () => {
    await loadSavedFreePracticeConfiguration(uid);
    return restoreFreePracticeConfig();
  });
}

async function replacePiece(
  run: FreePracticeRun,
  fetchNext: () => Promise<FreePracticeConfiguration>,
): Promise<UndoLoading | undefined> {
  // The staff that is being written on belongs to the piece.
  run.keepStaffEditing();
  const { configuration } = run;
  const origin = await getOrigin();
  run.goOnWith(await fetchNext());
  if (configuration.staves.every(isBlank) || isSaved(configuration, origin)) return undefined;
  return () =>
    replacePiece(run, async () => {
      await returnToOrigin(origin);
      return configuration;
    });
}
