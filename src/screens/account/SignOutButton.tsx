import { useState } from "react";
import { type LossAtSignOut, signOut } from "../../account/signOut";
import { App } from "../../app/App";
import { AppButtonType } from "../../core/theme/AppButtonType";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { AppButton } from "../../frame/AppButton";
import { useConfirmDialog } from "../../frame/dialogs/useConfirmDialog";
import { LoadingIcon } from "../../frame/icons/LoadingIcon";
import { useWindowApp } from "../../frame/navigation/useWindowApp";
import { useTexts } from "../../frame/useTexts";

/** Signs out once the account has all that was played here, and asks before anything is lost. */
export function SignOutButton() {
  const { getString } = useTexts();
  const confirm = useConfirmDialog(useWindowApp());
  const [isWaiting, setIsWaiting] = useState(false);

  const confirmLoss = (loss: LossAtSignOut) => {
    setIsWaiting(false);
    const isUnknown = loss === "unknown account";
    return confirm({
      title: getString(isUnknown ? "sign_out_unknown_title" : "sign_out_unsent_title", "account"),
      text: getString(isUnknown ? "sign_out_unknown_text" : "sign_out_unsent_text", "account"),
      cancelLabel: getString("sign_out_stay", "account"),
      confirmLabel: getString("sign_out_anyway", "account"),
    });
  };
  // The button is not disabled meanwhile: it would lose the focus that the dialog hands back.
  const onClick = () => {
    if (isWaiting) return;
    setIsWaiting(true);
    void signOut(App.getAPIHelper(), confirmLoss).finally(() => setIsWaiting(false));
  };
  return (
    <AppButton buttonType={AppButtonType.Standard} theme={ThemeMode.Light} onClick={onClick}>
      <span className="Account__SignOut" aria-live="polite">
        {isWaiting && <LoadingIcon width={16} height={16} stroke="currentColor" strokeWidth={4} />}
        {getString(isWaiting ? "sign_out_waiting" : "sign_out", "account")}
      </span>
    </AppButton>
  );
}
