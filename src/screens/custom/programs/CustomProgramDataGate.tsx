import { useEffect, type ReactNode } from "react";
import { useStore } from "zustand";
import { App } from "../../../app/App";
import type { AppId } from "../../../core/AppId";
import { TransientStore } from "../../../core/stores/TransientStore";
import { Spinner } from "../../../frame/Spinner";
import "./CustomProgramDataGate.css";

/** Shows a screen only once the app's programs have been read. */
export function CustomProgramDataGate({ app, children }: { app: AppId; children: ReactNode }) {
  const isRead = useStore(TransientStore, (state) => state[app].customProgramDataRead);
  useEffect(() => void App.getCustomProgramHelper(app), [app]);
  if (isRead) return children;
  return (
    <div className="CustomProgramDataGate">
      <Spinner />
    </div>
  );
}
