import { staticBase } from "../../core/build";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { fetch } from "../../core/utils/requests";
import { escapeMarkup } from "../../core/utils/texts";
import { OkAlertDialog } from "../../frame/dialogs/OkAlertDialog";
import { useDialog } from "../../frame/dialogs/useDialog";
import { useTexts } from "../../frame/useTexts";

/** Opens what has to be told of the sounds, fonts and libraries that others have made. */
export function Licences() {
  const { getString } = useTexts();
  const [uid, open, close] = useDialog();
  const title = getString("licences", "about");

  const show = async () => {
    try {
      const licences = await (await fetch(`${staticBase}licences.txt`)).text();
      const text = escapeMarkup(licences);
      open({ uid, children: <OkAlertDialog title={title} text={text} closeDialog={() => close(uid)} /> });
    } catch (thrownError) {
      ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    }
  };

  return (
    <button type="button" className="About__Licences" onClick={() => void show()}>
      {title}
    </button>
  );
}
