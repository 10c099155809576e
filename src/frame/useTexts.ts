import { useStore } from "zustand";
import { formatString, getString } from "../core/texts/getString";
import { TransientStore } from "../core/stores/TransientStore";

const texts = { getString, formatString };

/**
 * The texts of the interface. Whoever takes them from here is drawn again when a language or some of its texts arrive.
 * The two functions stay the same meanwhile, so a text must not be kept from one draw to the next.
 */
export function useTexts(): typeof texts {
  useStore(TransientStore, (state) => state.translationHelperStatus);
  useStore(TransientStore, (state) => state.translationHelperProgress);
  return texts;
}
