import { useStore } from "zustand";
import { TransientStore } from "../../core/stores/TransientStore";

/** The classes of a row: that of all rows, its own block, and the modifiers that apply. */
export function useOptionClassName(block: string, modifiers: Readonly<Record<string, boolean | undefined>>): string {
  const theme = useStore(TransientStore, (state) => state.theme);
  const applying = Object.keys(modifiers).filter((modifier) => modifiers[modifier]);
  return ["Option", block, ...[theme, ...applying].map((modifier) => `Option--${modifier}`)].join(" ");
}
