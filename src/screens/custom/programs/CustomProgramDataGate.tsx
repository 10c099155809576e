import { useEffect, type ReactNode } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { TransientStore } from "../../../core/stores/TransientStore";
import { Spinner } from "../../../frame/Spinner";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";
import "./CustomProgramDataGate.css";

/** Shows a screen only once the app's programs have been read. */
export function CustomProgramDataGate({ app, children }: { app: AppId; children: ReactNode }) {
  const isRead = useStore(TransientStore, (state) => state[app].customProgramDataRead);
  useEffect(() => void getCustomProgramHelper(app), [app]);
  if (isRead) return children;
  return (
    <div className="CustomProgramDataGate">
      <Spinner />
    </div>
  );
}
