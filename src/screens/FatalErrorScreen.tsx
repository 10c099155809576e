import { useStore } from "zustand";
import { AppButtonType } from "../core/theme/AppButtonType";
import { AppUtils } from "../core/AppUtils";
import type { ErrorExplanation, ErrorRecord } from "../core/errors/ErrorRecord";
import { ErrorType } from "../core/errors/ErrorType";
import { StorePersistence } from "../core/stores/StorePersistence";
import { TransientStore } from "../core/stores/TransientStore";
import { AppButton } from "../frame/AppButton";
import { FullScreenDialogLayout } from "../frame/dialogs/FullScreenDialogLayout";
import { useAppNavigate } from "../frame/navigation/useAppNavigate";
import "./FatalErrorScreen.css";

const explanations: Readonly<Partial<Record<ErrorType, ErrorExplanation>>> = {
  [ErrorType.Error404]: {
    title: "There is no such page",
    text: "It may have moved, or it may belong to another of the three apps.",
  },
  [ErrorType.StoreHydrationError]: {
    title: "Your saved data cannot be read",
    text: "Nothing has been changed. Try to reload first. If that does not help, you can start again: the unreadable data is then set aside on this computer, not deleted.",
  },
};

const usualExplanation: ErrorExplanation = {
  title: "Something went wrong",
  text: "Lorvan cannot go on from here. What you had finished is saved.",
};

/** Fills the window when there is nothing else to show. */
export function FatalErrorScreen({ error: { type, explanation } }: { error: ErrorRecord }) {
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  const { title, text } = explanation ?? explanations[type] ?? usualExplanation;

  const isMissingPage = type === ErrorType.Error404;
  const goHome = () => {
    const home = AppUtils.getPath(undefined);
    // Behind a page that does not exist nothing is broken; after any other error the program has to begin anew.
    if (isMissingPage) return navigate(home, { replace: true });
    location.assign(`#${home}`);
    location.reload();
  };
  const startAgain = () => {
    StorePersistence.setDamagedEntriesAside();
    location.reload();
  };
  const [wayOut, takeWayOut] = StorePersistence.hasDamagedEntries() ? ["Start again", startAgain] : ["Home", goHome];

  return (
    <FullScreenDialogLayout>
      <h1 className="FatalErrorScreen__Title">{title}</h1>
      <p className="FatalErrorScreen__Text">{text}</p>
      <div className="FatalErrorScreen__Actions">
        {!isMissingPage && (
          <AppButton buttonType={AppButtonType.Standard} theme={theme} onClick={() => location.reload()}>
            Reload
          </AppButton>
        )}
        <AppButton buttonType={AppButtonType.Red} theme={theme} onClick={takeWayOut}>
          {wayOut}
        </AppButton>
      </div>
      <p className="FatalErrorScreen__Number">Error {type}</p>
    </FullScreenDialogLayout>
  );
}
