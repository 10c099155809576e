import { APIStatus } from "../../../../protocol/APIStatus";
import type { ServerCustomProgramInfo } from "../../../../protocol/backendRecords";
import type { AppId } from "../../../core/AppId";
import { debugLogging } from "../../../core/build";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { ErrorType } from "../../../core/errors/ErrorType";
import { Log } from "../../../core/errors/Log";
import { DataStore } from "../../../core/stores/DataStore";
import type { CustomProgramHelper } from "../../../training/programs/CustomProgramHelper";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";
import type { APIAnswer } from "../../api/APIAnswer";
import { SyncError } from "../SyncError";

/** Ends the whole sync, where any other failure costs only the step that it happens in. */
export class SyncEnded extends Error {
  readonly code: SyncError;

  constructor(code: SyncError) {
    super(`The sync has ended with ${SyncError[code]}`);
    this.code = code;
  }
}

/** The state that the steps share while one app's programs are synced. The user goes on working meanwhile. */
export class ProgramSyncRun {
  readonly app: AppId;
  readonly user = DataStore.getState().user;
  readonly helper: CustomProgramHelper;
  /** The server's list, by uid and in its order. It follows what this run creates and deletes there. */
  readonly listed = new Map<string, ServerCustomProgramInfo>();
  /** The programs that the server lacks and does not take now: it has no room, takes them for invalid, or waits. */
  readonly refused = new Set<string>();
  /** The first thing that went wrong. */
  error: SyncError | undefined;
  private readonly waitUntilUnlocked: () => Promise<void>;

  constructor(app: AppId, waitUntilUnlocked: () => Promise<void>) {
    this.app = app;
    this.helper = getCustomProgramHelper(app);
    this.waitUntilUnlocked = waitUntilUnlocked;
  }

  /** Takes a step whose failure holds up no other: one bad program would otherwise block the rest for ever. */
  async attempt(step: () => Promise<void>): Promise<void> {
    await this.whenFreeToChange();
    try {
      await step();
    } catch (thrown) {
      if (thrown instanceof SyncEnded) throw thrown;
      if (debugLogging) Log.D(`APIHelper: ${String(thrown)}`);
      this.error ??= SyncError.ErrorExecutingAPIRequest;
    }
  }

  /**
   * Hands over an answer at a moment when programs may be changed. They may have changed since the request was made.
   * Fails for a status that is neither success nor `expected`.
   */
  async receive<Data>(request: Promise<APIAnswer<Data>>, ...expected: APIStatus[]): Promise<APIAnswer<Data>> {
    const answer = await request.catch((thrown: unknown) => {
      // The time is up. A silent server would take as long again for every further program.
      throw thrown instanceof DOMException ? new SyncEnded(SyncError.ErrorExecutingAPIRequest) : thrown;
    });
    await this.whenFreeToChange();
    if (answer.status === APIStatus.Success || expected.includes(answer.status)) return answer;
    throw new Error(`The server has answered with status ${answer.status}`);
  }

  /** For what asking again would not mend. It does not fail the sync, which would then never succeed again. */
  report(text: string): void {
    ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError: text });
  }

  private async whenFreeToChange(): Promise<void> {
    await this.waitUntilUnlocked();
    // After a sign-out nothing of the user's may be stored.
    if (DataStore.getState().user.uid !== this.user.uid) throw new SyncEnded(SyncError.NoUser);
  }
}
