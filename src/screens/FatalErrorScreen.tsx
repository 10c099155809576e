import { useStore } from "zustand";
import { getPath } from "../core/appPaths";
import { getErrorText } from "../core/texts/getErrorText";
import { AppButtonType } from "../core/theme/AppButtonType";
import type { ErrorExplanation, ErrorRecord } from "../core/errors/ErrorRecord";
import { ErrorType } from "../core/errors/ErrorType";
import { StorePersistence } from "../core/stores/StorePersistence";
import { TransientStore } from "../core/stores/TransientStore";
import { AppButton } from "../frame/AppButton";
import { FullScreenDialogLayout } from "../frame/dialogs/FullScreenDialogLayout";
import { titleId } from "../frame/header/screenName";
import { useAppNavigate } from "../frame/navigation/useAppNavigate";
import { useTexts } from "../frame/useTexts";
import "./FatalErrorScreen.css";

const explanations: Readonly<Partial<Record<ErrorType, ErrorExplanation>>> = {
  [ErrorType.Error404]: { title: "error_no_such_page_title", text: "error_no_such_page_text" },
  [ErrorType.UnsupportedBrowser]: {
    title: "error_unsupported_browser_title",
    text: "error_unsupported_browser_text",
  },
  [ErrorType.StoreHydrationError]: { title: "error_unreadable_data_title", text: "error_unreadable_data_text" },
};

const usualExplanation: ErrorExplanation = { title: "error_general_title", text: "error_general_text" };

/** Says what is wrong when there is nothing else to show. */
export function FatalErrorScreen({ error: { type, explanation } }: { error: ErrorRecord }) {
  const theme = useStore(TransientStore, (state) => state.theme);
  // Drawn again when the texts arrive.
  useTexts();
  const navigate = useAppNavigate();
  const { title, text } = explanation ?? explanations[type] ?? usualExplanation;

  const isMissingPage = type === ErrorType.Error404;
  const goHome = () => {
    const home = getPath(undefined);
    // Behind a page that does not exist nothing is broken; after any other error the program has to begin anew.
    if (isMissingPage) return navigate(home, { replace: true });
    location.assign(`#${home}`);
    location.reload();
  };
  const startAgain = () => {
    StorePersistence.setDamagedEntriesAside();
    location.reload();
  };
  const [wayOut, takeWayOut] = StorePersistence.hasDamagedEntries()
    ? [getErrorText("error_button_start_again"), startAgain]
    : [getErrorText("error_button_home"), goHome];

  return (
    <FullScreenDialogLayout>
      <h1 id={titleId} className="FatalErrorScreen__Title">
        {getErrorText(title)}
      </h1>
      <p className="FatalErrorScreen__Text">{getErrorText(text)}</p>
      <div className="FatalErrorScreen__Actions">
        {!isMissingPage && (
          <AppButton buttonType={AppButtonType.Standard} theme={theme} onClick={() => location.reload()}>
            {getErrorText("error_button_reload")}
          </AppButton>
        )}
        {type !== ErrorType.UnsupportedBrowser && (
          <AppButton buttonType={AppButtonType.Red} theme={theme} onClick={takeWayOut}>
            {wayOut}
          </AppButton>
        )}
      </div>
      <p className="FatalErrorScreen__Number">{getErrorText("error_number").replace("{$number}", String(type))}</p>
    </FullScreenDialogLayout>
  );
}
