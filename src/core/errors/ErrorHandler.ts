import { ErrorReporter } from "./ErrorReporter";
import type { ErrorRecord } from "./ErrorRecord";
import { ErrorType } from "./ErrorType";
import { getErrorText } from "../texts/getErrorText";
import { getString } from "../texts/getString";
import { displaySnack } from "../snacks";
import { TransientStore } from "../stores/TransientStore";
import type { TextKey } from "../texts/TextKey";
import { withoutSignInAnswer } from "./withoutSignInAnswer";

const snackRetryDelayMs = 800;

const errorMessageKeys: Partial<Record<ErrorType, TextKey<"dialogs">>> = {
  [ErrorType.AudioEngineDataError]: "error_audio_data_text",
  [ErrorType.AudioDeviceError]: "error_no_sound",
  [ErrorType.CustomDrillStorageError]: "error_custom_drill_not_saved",
  [ErrorType.CustomProgramStorageError]: "error_custom_program_not_saved",
};

const errorDescriptions: Partial<Record<ErrorType, string>> = {
  [ErrorType.SoundBankManagerGeneralError]: "Error initializing sound bank data",
  [ErrorType.StoreHydrationError]: "Error hydrating data store",
};

/** Every failure that is worth reporting, or that the user should see, comes through here. */
export const ErrorHandler = {
  onError(record: ErrorRecord): void {
    const url = record.url || withoutSignInAnswer(globalThis.location?.href ?? "");
    const error = { ...record, url };
    const { thrownError } = record;
    const reported = typeof thrownError === "string" ? new Error(thrownError) : thrownError;
    if (error.fatal) {
      // Later, because a store may be in the middle of being made or changed.
      setTimeout(() => TransientStore.dispatch({ type: "SetFatalError", payload: { error } }), 0);
      ErrorReporter.reportException(reported);
      return;
    }
    if (!error.doNotReport) ErrorReporter.reportExceptionSilently(reported);
    const description = error.display ? ErrorHandler.getErrorDescription(error) : undefined;
    if (description !== undefined) showDescription(description);
  },

  getErrorDescription(record: ErrorRecord | undefined): string | undefined {
    if (record === undefined) return undefined;
    if (record.explanation) return getErrorText(record.explanation.text);
    const key = errorMessageKeys[record.type];
    if (key === undefined) return errorDescriptions[record.type];
    const text = getString(key, "dialogs", record.app);
    // The key itself comes back while its text is missing, and tells the user nothing.
    return text === key ? undefined : text;
  },
};

function showDescription(description: string): void {
  try {
    displaySnack(description);
  } catch {
    // The window may just be redrawing its snacks. Reporting the second failure would lead back to here.
    setTimeout(() => {
      try {
        displaySnack(description);
      } catch {}
    }, snackRetryDelayMs);
  }
}
