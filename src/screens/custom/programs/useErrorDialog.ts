import type { AppId } from "../../../core/AppId";
import { useInfoDialog } from "../../../frame/dialogs/useInfoDialog";
import { useTexts } from "../../../frame/useTexts";

/** Gives the way to say what has gone wrong; without a `text`, that the server could not be reached. */
export function useErrorDialog(app: AppId, text?: string): () => void {
  const { getString } = useTexts(app);
  return useInfoDialog(getString("error_title", "dialogs"), text ?? getString("error_api_general", "dialogs"));
}
