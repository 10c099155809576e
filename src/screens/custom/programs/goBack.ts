import { App } from "../../../app/App";
import type { AppId } from "../../../core/AppId";
import type { AppNavigate } from "../../../frame/navigation/useAppNavigate";
import { getCustomTrainingPath } from "../../../frame/navigation/getCustomTrainingPath";
import { getProgramPath } from "../../../frame/navigation/programPaths";

// Back through the history, so that it does not go on leading to what is gone.

export function goBackToCustomTraining(app: AppId, navigate: AppNavigate): void {
  goBackTo(getCustomTrainingPath(app), navigate);
}

export function goBackToProgram(app: AppId, programUid: string, navigate: AppNavigate): void {
  goBackTo(getProgramPath(app, programUid), navigate);
}

/** Or to the first screen that does not lie below `path`, if the user came from there. */
function goBackTo(path: string, navigate: AppNavigate): void {
  const literal = path.replace(/[.*()]/g, "\\$&");
  const [atPath, belowPath] = [RegExp(`^${literal}/?$`), RegExp(`^${literal}/`)];
  let steps = 0;
  App.navigateBackUntilMatchingOrNotMatching((back) => (steps = back), atPath, belowPath);
  // With no history, the user would be left before an empty screen.
  if (steps === 0) navigate(path, { replace: true });
  else navigate(steps);
}
