import { useEffect } from "react";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";

/** Stands in for a drill that an address names and no app has: the error screen takes the place of the page. */
export function NoSuchDrill() {
  useEffect(() => ErrorHandler.onError({ type: ErrorType.General, fatal: true }), []);
  return null;
}
