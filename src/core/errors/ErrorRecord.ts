import type { AppId } from "../AppId";
import type { ErrorTextKey } from "../texts/getErrorText";
import type { ErrorType } from "./ErrorType";

/** A failure on its way to `ErrorHandler.onError`. */
export interface ErrorRecord {
  readonly type: ErrorType;
  /** The page cannot go on: the error screen takes the place of every other. */
  readonly fatal: boolean;
  /** What was caught, or a text that tells what is wrong. */
  readonly thrownError?: unknown;
  /** Shows the user a snack with the description of the type; for failures that are not fatal. */
  readonly display?: boolean;
  readonly doNotReport?: boolean;
  /** Where the page was. Filled in on the way when left out. */
  readonly url?: string;
  /** The app whose words describe the failure. */
  readonly app?: AppId;
  /** What the user is told, when it can be more helpful than the usual words for the type. */
  readonly explanation?: ErrorExplanation;
}

/** As keys, because the texts may still be on their way when the failure happens. */
export interface ErrorExplanation {
  readonly title: ErrorTextKey;
  readonly text: ErrorTextKey;
}
