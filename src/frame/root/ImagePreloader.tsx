import { useEffect, useState, type ReactNode } from "react";
import { useLocation } from "react-router";
import { useStore } from "zustand";
import { App } from "../../app/App";
import { routeRoot } from "../../core/build";
import { TransientStore } from "../../core/stores/TransientStore";
import { TranslationHelperStatus } from "../../core/texts/TranslationHelperStatus";
import { preloadImages } from "./preloadImages";
import { Spinner } from "../Spinner";

/** A quick start shows no text that would only flash up. */
const quickStartMs = 800;

/** Holds the screens back until their pictures are there, and their texts: without them they would show keys. */
export function ImagePreloader({ children }: { children: ReactNode }) {
  const areTextsLoading = useAreTextsLoading();
  const [areImagesLoading, setAreImagesLoading] = useState(true);
  const [text, setText] = useState<string>();

  useEffect(() => {
    const startMs = performance.now();
    const showProgress = (progress: number) => {
      if (performance.now() - startMs > quickStartMs) setText(`Loading images… ${Math.floor(progress * 100)}%`);
    };
    void preloadImages(showProgress).then(() => setAreImagesLoading(false));
  }, []);

  return areImagesLoading || areTextsLoading ? <Spinner text={text} /> : children;
}

/** The screen with which the window opens needs only a few of the files, and does not wait for the others. */
function useAreTextsLoading(): boolean {
  const isAtStart = useLocation().pathname === routeRoot;
  return useStore(TransientStore, ({ translationHelperStatus }) => {
    if (translationHelperStatus !== TranslationHelperStatus.Loading) return false;
    return !(isAtStart && App.getTranslationHelper().hasStartTexts());
  });
}
