import { withoutSignInAnswer } from "./errors/withoutSignInAnswer";

/** The object that the analytics service's script puts into the page. Only some builds have one: see vite.config.ts. */
interface AnalyticsService {
  track(describeView: (view: Record<string, unknown>) => Record<string, unknown>): void;
}

export const PageAnalytics = {
  /** Counts a view of a route, where there is a service to count it. */
  setCurrentPath(path: string): void {
    const { umami } = globalThis as { umami?: AnalyticsService };
    // The window's title holds what users call their programs, and the address of a member's results the member's name.
    const url = withoutSignInAnswer(path).replace(/\/name\/[^/?]+/, "/name");
    umami?.track((view) => ({ ...view, title: undefined, url }));
  },
};
