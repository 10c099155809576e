import { persist, type PersistOptions } from "zustand/middleware";
import { createStore as createZustandStore, type StoreApi } from "zustand/vanilla";
import { debugLogging, verboseLogging } from "../build";
import { Log } from "../errors/Log";
import { withoutToken } from "../errors/withoutToken";

interface StoreAction {
  readonly type: string;
  readonly payload?: unknown;
}

export interface Store<State, Action> extends Omit<StoreApi<State>, "setState"> {
  dispatch(action: Action): void;
}

/** A store that changes only by its actions. `label` names it in logs; with `kept` it outlives the page. */
export function createStore<State, Action extends StoreAction>(
  label: string,
  reducer: (state: State, action: Action) => State,
  initialState: State,
  kept?: (initialState: State) => PersistOptions<State>,
): Store<State, Action> {
  const start = () => initialState;
  const store: StoreApi<State> = createZustandStore(kept ? persist(start, kept(initialState)) : start);
  return {
    ...store,
    dispatch(action) {
      const state = store.getState();
      const next = reducer(state, action);
      // Replaced whole: merged into the old state, a member that the action removed would come back.
      if (next !== state) store.setState(next, true);
      logAction(label, state, action, next);
    },
  };
}

function logAction<State>(label: string, state: State, action: StoreAction, next: State): void {
  // Every move of a scroll bar is an action, which would bury the others.
  const isWanted = action.type === "SetScrollStatus" ? verboseLogging : debugLogging;
  if (!isWanted) return;
  const shown = { ...action, payload: withoutToken(action.payload) };
  Log.Action(label, withoutToken(state), shown, withoutToken(next));
}
