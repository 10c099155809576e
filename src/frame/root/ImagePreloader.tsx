import { useEffect, useState, type ReactNode } from "react";
import { useStore } from "zustand";
import { App } from "../../app/App";
import { TransientStore } from "../../core/stores/TransientStore";
import { preloadImages } from "./preloadImages";
import { Spinner } from "../Spinner";

/** A quick start shows no text that would only flash up. */
const quickStartMs = 800;

/** Holds the screens back until their pictures are there, and the first texts: without them they would show keys. */
export function ImagePreloader({ children }: { children: ReactNode }) {
  const hasStartTexts = useStore(TransientStore, () => App.getTranslationHelper().hasStartTexts());
  const [areImagesLoading, setAreImagesLoading] = useState(true);
  const [progress, setProgress] = useState<string>();

  useEffect(() => {
    const startMs = performance.now();
    const showProgress = (share: number) => {
      if (performance.now() - startMs > quickStartMs) setProgress(`${Math.floor(share * 100)}%`);
    };
    void preloadImages(showProgress).then(() => setAreImagesLoading(false));
  }, []);

  return areImagesLoading || !hasStartTexts ? (
    <Spinner text={progress && "Loading images…"} progress={progress} />
  ) : (
    children
  );
}
