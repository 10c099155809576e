import type { AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";

/** "customtraining" of an app, or what lies below it. */
export const getCustomTrainingPath = (app: AppId, ...below: readonly string[]): string =>
  AppUtils.getPath(app, ["customtraining", ...below].join("/"));
