import type { AppId } from "../../core/AppId";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";

/** Tells the user that a change of their drills could not be stored. */
export function reportStorageFailure(app: AppId, thrownError: unknown): void {
  ErrorHandler.onError({ type: ErrorType.CustomDrillStorageError, app, fatal: false, display: true, thrownError });
}
