import { fetch } from "../utils/requests";
import { Log } from "./Log";
import { withoutSignInAnswer } from "./withoutSignInAnswer";

/**
 * Hands failures to a tracker that takes Sentry's envelopes. A report is a single request, so the page carries no
 * library for it.
 */
export class ErrorTracker {
  private readonly project: string;
  private readonly address: string;
  private readonly build: { readonly release: string; readonly dist: string };
  private readonly contexts: Record<string, { readonly value: string }> = {};

  /** The project is named by the address that the tracker gave it: https://<public key>@<host>/<project number>. */
  constructor(project: string, tunnel: string, build: { readonly release: string; readonly dist: string }) {
    const { protocol, username, host, pathname } = new URL(project);
    this.project = project;
    this.address = tunnel || `${protocol}//${host}/api${pathname}/envelope/?sentry_key=${username}`;
    this.build = build;
  }

  /** Goes along with every later report. */
  setContext(name: string, value: string): void {
    this.contexts[name] = { value };
  }

  async send(error: unknown): Promise<void> {
    const event = {
      platform: "javascript",
      timestamp: Date.now() / 1000,
      ...this.build,
      request: { url: withoutSignInAnswer(globalThis.location?.href ?? "") },
      contexts: this.contexts,
      exception: { values: [describe(error)] },
    };
    const header = { event_id: crypto.randomUUID().replaceAll("-", ""), dsn: this.project };
    const body = [header, { type: "event" }, event].map((part) => JSON.stringify(part)).join("\n");
    try {
      await fetch(this.address, { method: "POST", body });
    } catch (failure) {
      Log.W("This error could not be reported: ", error);
      Log.W("The reason is: ", failure);
    }
  }
}

function describe(error: unknown) {
  if (!(error instanceof Error)) return { type: "Error", value: String(error) };
  return { type: error.name, value: error.message, stacktrace: { frames: readStack(error.stack ?? "") } };
}

/** The calls of a stack as Chromium writes it, the outermost first. */
function readStack(stack: string) {
  const calls = stack.matchAll(/^ +at (?:(.+) \()?(.+):(\d+):(\d+)\)?$/gm);
  return Array.from(calls, ([, name, filename, line, column]) => ({
    function: name,
    filename,
    lineno: Number(line),
    colno: Number(column),
  })).reverse();
}
