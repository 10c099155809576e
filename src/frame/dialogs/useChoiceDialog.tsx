import { useIsMounted } from "../useIsMounted";
import { ChoiceDialog, type Choices } from "./ChoiceDialog";
import { useDialog } from "./useDialog";

/**
 * Gives the way to ask a question that one click answers. `onChosen` gets the place of the answer once the dialog has
 * faded out, so that it may open the next one. A dialog that is dismissed, or whose screen goes, reports nothing.
 */
export function useChoiceDialog(): (choices: Choices, onChosen: (index: number) => void) => void {
  const [uid, open, close] = useDialog();
  const isMounted = useIsMounted();

  return (choices, onChosen) => {
    let chosen: number | undefined;
    const choose = (index: number) => {
      chosen = index;
      close(uid);
    };
    open({
      uid,
      maxWidth: 720,
      children: <ChoiceDialog {...choices} onChoose={choose} />,
      onExited: () => {
        if (chosen !== undefined && isMounted.current) onChosen(chosen);
      },
    });
  };
}
