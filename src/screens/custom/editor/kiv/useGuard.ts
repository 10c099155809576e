import { AppId } from "../../../../core/AppId";
import type { EditorWarning } from "../../../../training/editor/EditorWarning";
import { useCustomDrillWarning } from "../useCustomDrillWarning";

/** Gives the way to go on unless there is a warning, which is then shown. */
export function useGuard(): (warning: EditorWarning | undefined, goOn: () => void) => void {
  const warn = useCustomDrillWarning(AppId.KIV);
  return (warning, goOn) => (warning ? warn(warning) : goOn());
}
