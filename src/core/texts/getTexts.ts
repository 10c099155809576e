import { AppId } from "../AppId";
import { formatString, getString } from "./getString";

/** The two ways to look a text up, in the words of one app unless a call names another. */
export interface Texts {
  readonly getString: typeof getString;
  readonly formatString: typeof formatString;
}

const createTexts = (own: AppId): Texts => ({
  getString: (key, namespace, app = own) => getString(key, namespace, app),
  formatString: (key, namespace, values, app = own) => formatString(key, namespace, values, app),
});

const textsByApp: Readonly<Record<AppId, Texts>> = {
  [AppId.ZAV]: createTexts(AppId.ZAV),
  [AppId.KIV]: createTexts(AppId.KIV),
  [AppId.YOSK]: createTexts(AppId.YOSK),
};

export function getTexts(app: AppId): Texts {
  return textsByApp[app];
}
