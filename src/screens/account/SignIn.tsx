import { useEffect } from "react";
import { useSearchParams } from "react-router";
import { forgetSignInAnswer } from "../../account/signIn/forgetSignInAnswer";
import { readSignInAnswer } from "../../account/signIn/readSignInAnswer";
import { getPath } from "../../core/appPaths";
import { encodeBase64 } from "../../core/utils/base64";
import { routeRoot, signInHost } from "../../core/build";
import { DataStore } from "../../core/stores/DataStore";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { isInDesktopHost } from "../../core/platform";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { languages } from "../../core/texts/Language";
import { Spinner } from "../../frame/Spinner";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { SignInWelcome } from "./SignInWelcome";

/** The address to which the sign-in page sends its answer: the desktop host, or this page. */
const callback = isInDesktopHost ? "native" : `${location.origin}${location.pathname}#${routeRoot}`;

/** The sign-in page speaks the language of the suite. */
function getSignInUrl(): string {
  const language = languages[SettingsStore.getState().general.language].code;
  return `${signInHost}/?${new URLSearchParams({ callback: encodeBase64(callback), language })}`;
}

const explanation = { title: "error_sign_in_title", text: "error_sign_in_text" } as const;

/** Stands in for every screen while nobody is signed in. */
export function SignIn() {
  useAppRoute();
  const navigate = useAppNavigate();
  const answer = useSearchParams()[0].get("auth");

  useEffect(() => {
    if (answer === null) {
      if (!isInDesktopHost) location.replace(getSignInUrl());
      return;
    }
    const user = readSignInAnswer(answer);
    if (!user) {
      // Else a reload would lead back to this error.
      forgetSignInAnswer();
      const thrownError = "The answer of the sign-in page cannot be read";
      ErrorHandler.onError({ type: ErrorType.General, fatal: true, thrownError, explanation });
      return;
    }
    DataStore.dispatch({ type: "SetUser", payload: { user } });
    // Replaced, because an answer left in the history would sign the user in again on the way back.
    navigate(getPath(undefined), { replace: true });
  }, [answer, navigate]);

  return !isInDesktopHost || answer !== null ? <Spinner /> : <SignInWelcome signInUrl={getSignInUrl()} />;
}
