import { useStore } from "zustand";
import { AppId } from "../core/AppId";
import { TransientStore } from "../core/stores/TransientStore";
import { getTexts, type Texts } from "../core/texts/getTexts";

/**
 * The texts of an app. Whoever takes them from here is drawn again when a language or some of its texts arrive.
 * The two functions stay the same meanwhile, so a text must not be kept from one draw to the next.
 */
export function useTexts(app = AppId.ZAV): Texts {
  useStore(TransientStore, (state) => state.translationHelperStatus);
  useStore(TransientStore, (state) => state.translationHelperProgress);
  return getTexts(app);
}
