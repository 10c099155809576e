import { useStore } from "zustand";
import { TransientStore } from "../../core/stores/TransientStore";
import { TranslationHelperStatus } from "../../core/texts/TranslationHelperStatus";
import { LoadingIcon } from "../icons/LoadingIcon";
import { HeaderButton } from "./HeaderButton";

export function LanguageSwitchIndicator() {
  const status = useStore(TransientStore, (state) => state.translationHelperStatus);
  if (status !== TranslationHelperStatus.SwitchingLanguage) return null;
  return (
    // In English in every language: the texts of the old one are on their way out.
    <HeaderButton tooltip="Switching language, downloading texts...">
      <LoadingIcon width={18} height={18} strokeWidth={4} />
    </HeaderButton>
  );
}
