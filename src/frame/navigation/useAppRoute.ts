import { useEffect } from "react";
import { useLocation, useNavigationType } from "react-router";
import { App } from "../../app/App";
import { ContextMenuConfiguration } from "../../core/menuActions";
import { TransientStore } from "../../core/stores/TransientStore";

/** Made once: a new record at every draw would be a new report at every draw. */
const usualMenu = ContextMenuConfiguration.default();

/** Every screen that a route shows calls this once: it reports where the user is and what the menu offers there. */
export function useAppRoute(configuration = usualMenu): void {
  const location = useLocation();
  const kind = useNavigationType();
  useEffect(() => {
    App.onNewRoute(location, kind);
    TransientStore.dispatch({ type: "SetContextMenuConfiguration", payload: { configuration } });
  }, [location, kind, configuration]);
}
