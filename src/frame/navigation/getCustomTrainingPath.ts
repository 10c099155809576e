import type { AppId } from "../../core/AppId";
import { getPath } from "../../core/appPaths";

/** "customtraining" of an app, or what lies below it. */
export const getCustomTrainingPath = (app: AppId, ...below: readonly string[]): string =>
  getPath(app, ["customtraining", ...below].join("/"));
