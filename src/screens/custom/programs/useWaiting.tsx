import { useState, type ReactNode } from "react";
import { useIsMounted } from "../../../frame/useIsMounted";
import { WaitingScreen } from "./WaitingScreen";

export interface Waiting {
  /** To be drawn inside the `ContentLayout`. */
  readonly veil: ReactNode;
  readonly isWaiting: boolean;
  /**
   * Veils the screen until `work` ends, and hands its result to `onResult`: undefined if it has failed. A result that
   * comes after the user has left the screen is dropped.
   */
  readonly waitFor: <Result>(text: string, work: Promise<Result>, onResult: (result?: Result) => unknown) => void;
}

/** For what the user has asked of the server and sits waiting for. */
export function useWaiting(): Waiting {
  const [shownText, setShownText] = useState<string>();
  const isMounted = useIsMounted();
  const isWaiting = shownText !== undefined;
  return {
    veil: isWaiting && <WaitingScreen text={shownText} />,
    isWaiting,
    waitFor(text, work, onResult) {
      setShownText(text);
      void work
        .catch(() => undefined)
        .then((result) => {
          if (!isMounted.current) return;
          setShownText(undefined);
          onResult(result);
        });
    },
  };
}
