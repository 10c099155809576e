import { analyticsScriptUrl, analyticsSiteId } from "./build";
import { withoutSignInAnswer } from "./withoutSignInAnswer";

/** What the service's script puts into the page. */
interface AnalyticsService {
  track(describeView: (view: Record<string, unknown>) => Record<string, unknown>): void;
}

let service: Promise<AnalyticsService | undefined> | undefined;

export const PageAnalytics = {
  /** Counts a view of a route, in a build that names a site to count for. */
  setCurrentPath(path: string): void {
    if (!analyticsSiteId) return;
    service ??= loadService();
    void service.then((loaded) => loaded?.track((view) => ({ ...view, url: withoutSignInAnswer(path) })));
  },
};

/** Umami's script. It would count the page itself, but all routes are one page to it. */
function loadService(): Promise<AnalyticsService | undefined> {
  return new Promise((resolve) => {
    const script = document.createElement("script");
    script.src = analyticsScriptUrl;
    script.dataset.websiteId = analyticsSiteId;
    script.dataset.autoTrack = "false";
    script.onload = () => resolve((globalThis as { umami?: AnalyticsService }).umami);
    script.onerror = () => resolve(undefined);
    document.head.append(script);
  });
}
