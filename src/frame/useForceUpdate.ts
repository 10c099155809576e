import { useReducer } from "react";

/** Draws the calling component again, for those that show a record which changes in place. */
export function useForceUpdate(): () => void {
  const [, update] = useReducer((draws: number) => draws + 1, 0);
  return update;
}
