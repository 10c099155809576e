import type { Page } from "playwright-core";

/** As much of Playwright's inside as it takes to reach its own session with the page. */
interface PageInside {
  _connection: {
    toImpl(page: Page): { delegate: { _mainFrameSession: { _client: { send(method: string): Promise<void> } } } };
  };
}

/**
 * Playwright has the renderer keep a copy of everything that the page loads, some megabytes in every round, which would
 * pass for a leak. It offers no setting for that, and another session cannot end its recording.
 */
export async function stopRecordingRequests(page: Page): Promise<void> {
  const { delegate } = (page as unknown as PageInside)["_connection"].toImpl(page);
  await delegate["_mainFrameSession"]["_client"].send("Network.disable");
}
