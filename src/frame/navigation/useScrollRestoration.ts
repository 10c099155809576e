import { NavigationType, useLocation, useNavigationType } from "react-router";
import { TransientStore } from "../../core/stores/TransientStore";
import { useScrollObserver } from "./useScrollObserver";

/** Whoever comes back to a path finds it scrolled as it was left; whoever comes anew starts at its top. */
export function useScrollRestoration(className: string): void {
  const { pathname } = useLocation();
  const kind = useNavigationType();
  useScrollObserver(
    className,
    (element) => {
      const position = TransientStore.getState().scrollStatus[pathname];
      element.scrollTop = (kind === NavigationType.Pop && position) || 0;
    },
    (element) => {
      const payload = { path: pathname, position: element.scrollTop };
      TransientStore.dispatch({ type: "SetScrollStatus", payload });
    },
    undefined,
    [pathname, kind],
  );
}
