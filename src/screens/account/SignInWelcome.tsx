import { AppButtonType } from "../../core/theme/AppButtonType";
import { productName } from "../../core/build";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { AppButton } from "../../frame/AppButton";
import { AppImage } from "../../frame/AppImage";
import { FullScreenDialogLayout } from "../../frame/dialogs/FullScreenDialogLayout";
import { titleId } from "../../frame/header/screenName";
import { useKeyboardShortcut } from "../../frame/keyboard/useKeyboardShortcut";
import { useTexts } from "../../frame/useTexts";
import "./SignInWelcome.css";

/** The first thing that a new user sees. The sign-in page itself opens in the system's browser. */
export function SignInWelcome({ signInUrl }: { signInUrl: string }) {
  const { getString, formatString } = useTexts();
  const openSignIn = () => window.open(signInUrl, "_blank", "noopener");
  useKeyboardShortcut({ key: "Enter" }, () => {
    openSignIn();
    return true;
  });
  return (
    <FullScreenDialogLayout>
      <hr className="SignInWelcome__Rule" />
      <AppImage path="app.png" width={64} />
      <h1 id={titleId} className="SignInWelcome__Title">
        {formatString("welcome_to_app", "web", { app: productName })}
      </h1>
      <AppButton buttonType={AppButtonType.Green} theme={ThemeMode.Light} minWidth={160} onClick={openSignIn}>
        {getString("sign_in_title", "account")}
      </AppButton>
      <hr className="SignInWelcome__Rule" />
    </FullScreenDialogLayout>
  );
}
