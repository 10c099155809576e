import { useEffect } from "react";
import type { ErrorRecord } from "../core/errors/ErrorRecord";
import { stopAllSound } from "../frame/navigation/stopAllSound";

/** The error screen comes up in silence: what was playing belongs to a screen that has gone. */
export function useFatalErrorHandler(fatalError: ErrorRecord | undefined): void {
  useEffect(() => {
    if (fatalError) stopAllSound();
  }, [fatalError]);
}
