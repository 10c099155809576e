import { withoutSignInAnswer } from "./errors/withoutSignInAnswer";

/** What the service's script puts into the page of a build that names one (see vite.config.ts). */
interface AnalyticsService {
  track(describeView: (view: Record<string, unknown>) => Record<string, unknown>): void;
}

export const PageAnalytics = {
  /** Counts a view of a route, where there is a service to count it. */
  setCurrentPath(path: string): void {
    const { umami } = globalThis as { umami?: AnalyticsService };
    umami?.track((view) => ({ ...view, url: withoutSignInAnswer(path) }));
  },
};
