import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { createDrillStats } from "../../core/stores/DrillStats";
import { addToStats } from "./addToStats";
import { createDrillQuestion } from "./DrillQuestion";

test.each([
  { app: AppId.ZAV, times: [900, 400, 700], minimum: 400 },
  { app: AppId.YOSK, times: [900, 0, 700], minimum: 0 },
  { app: AppId.KIV, times: [300], minimum: 300 },
  { app: AppId.KIV, times: [0], minimum: 0 },
])("the quickest of $times ms in $app is $minimum", ({ app, times, minimum }) => {
  const stats = createDrillStats(app);
  for (const responseTime of times) addToStats(stats, { ...createDrillQuestion(), responseTime });
  expect(stats.minimumResponseTime).toBe(minimum);
});
