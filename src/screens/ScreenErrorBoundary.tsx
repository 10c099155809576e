import { Component, type ReactNode } from "react";
import { ErrorHandler } from "../core/errors/ErrorHandler";
import { ErrorType } from "../core/errors/ErrorType";

/** Without it, a screen that fails while it is drawn would take the whole window with it and leave a blank page. */
export class ScreenErrorBoundary extends Component<{ children: ReactNode }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(thrownError: unknown): void {
    ErrorHandler.onError({ type: ErrorType.General, fatal: true, thrownError });
  }

  override render(): ReactNode {
    // The error screen is on its way.
    return this.state.hasFailed ? null : this.props.children;
  }
}
