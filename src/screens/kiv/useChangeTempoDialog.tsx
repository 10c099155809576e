import DialogContentText from "@mui/material/DialogContentText";
import { AppId } from "../../core/AppId";
import { ThreeButtonAlertDialog } from "../../frame/dialogs/ThreeButtonAlertDialog";
import { useDialog } from "../../frame/dialogs/useDialog";
import { TempoSlider } from "../../frame/options/TempoSlider";
import { useIsMounted } from "../../frame/useIsMounted";
import { useTexts } from "../../frame/useTexts";

/**
 * Gives the way to ask for a tempo. Each opening reports once: a tempo, or false when it was cancelled. The dialog goes
 * with its screen, and then reports nothing.
 */
export function useChangeTempoDialog(
  defaultTempo: number,
  onResult: (tempo: number | false) => void,
): (initialTempo: number) => void {
  const [uid, open, close] = useDialog();
  const { getString } = useTexts(AppId.KIV);
  const isMounted = useIsMounted();

  return (initialTempo) => {
    let chosen = initialTempo;
    let result: number | false = false;
    const answer = (tempo: number | false) => {
      result = tempo;
      close(uid);
    };
    const title = getString("dialog_change_tempo_title", "drill");
    const content = (
      <>
        <DialogContentText id="alert-dialog-description" sx={{ whiteSpace: "pre-line" }}>
          {getString("dialog_change_tempo_text", "drill")}
        </DialogContentText>
        <TempoSlider label={title} initialState={initialTempo} onChangeCommitted={(tempo) => (chosen = tempo)} />
      </>
    );
    open({
      uid,
      minWidth: 440,
      onClose: () => {
        if (isMounted.current) onResult(result);
      },
      children: (
        <ThreeButtonAlertDialog
          title={title}
          content={content}
          leftButtonLabel={getString("dialog_reset", "dialogs")}
          leftButtonHandler={() => answer(defaultTempo)}
          centerButtonLabel={getString("dialog_cancel", "dialogs")}
          centerButtonHandler={() => answer(false)}
          rightButtonLabel={getString("dialog_ok", "dialogs")}
          rightButtonHandler={() => answer(chosen)}
        />
      ),
    });
  };
}
