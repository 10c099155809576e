import { ErrorType } from "../core/errors/ErrorType";
import { FatalErrorScreen } from "./FatalErrorScreen";

/** Stands in for whatever an address names and no app has. */
export function NoSuchPage() {
  return <FatalErrorScreen error={{ type: ErrorType.Error404, fatal: true }} />;
}
