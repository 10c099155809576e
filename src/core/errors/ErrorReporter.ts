import { buildRelease, buildVersion, errorTrackerProject, errorTrackerTunnel } from "../build";
import { ErrorTracker } from "./ErrorTracker";
import { Log } from "./Log";

/** The one way to the error tracker. While there is none, failures are written to the console instead. */
class Reporter {
  private tracker?: ErrorTracker;

  /** Called once at the start; what fails before that is only logged. Does nothing in a build that names no tracker. */
  enable(): void {
    if (!errorTrackerProject) return;
    this.tracker = new ErrorTracker(errorTrackerProject, errorTrackerTunnel, {
      release: buildRelease,
      dist: buildVersion,
    });
  }

  /** From now on, failures are only logged. */
  disable(): void {
    this.tracker = undefined;
  }

  /** Adds what may help to understand later reports. */
  setKey(name: string, value: string): void {
    this.tracker?.setContext(name, value);
  }

  reportException(error: unknown): void {
    this.report(error, "Exception report: ");
  }

  /** The same for a failure that the user does not notice. */
  reportExceptionSilently(error: unknown): void {
    this.report(error, "Silent exception report: ");
  }

  private report(error: unknown, title: string): void {
    if (this.tracker) void this.tracker.send(error);
    else Log.E(title, error);
  }
}

export const ErrorReporter = new Reporter();
