import { staticBase } from "../../core/build";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { Utils } from "../../core/utils/Utils";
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
      const licences = await (await Utils.fetch(`${staticBase}licences.txt`)).text();
      const text = Utils.escapeMarkup(licences);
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
