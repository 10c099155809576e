import { withoutSignInAnswer } from "./errors/withoutSignInAnswer";

/** The object that the analytics service's script puts into the page. Only some builds have one: see vite.config.ts. */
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
