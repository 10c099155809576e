const BASE_STYLE = "padding: 2px 4px; border-radius: 2px;";

type Write = (...parts: unknown[]) => void;

function writeLine(write: Write, style: string, message: string, value: unknown): void {
  // The line is an argument of its own: a "%" in a message would otherwise be read as a placeholder.
  write("%c%s", style, Log.getPrefix() + message, ...(value === undefined ? [] : [value]));
}

/**
 * Lines on the page's console. Callers guard `V` with `verboseLogging`, and `D` and `Action` with `debugLogging`; the
 * other levels are written in every build.
 */
export const Log = {
  BASE_STYLE,
  VERBOSE_STYLE: "color: #999999",
  DEBUG_STYLE: "",
  INFO_STYLE: "color: #4d65dc",
  WARNING_STYLE: `${BASE_STYLE}color: yellow; background-color: #2b2b2b`,
  ERROR_STYLE: `${BASE_STYLE}color: red; background-color: #2b2b2b`,

  getDate(): string {
    return new Date().toISOString().replace("T", " ").replace("Z", "");
  },

  getPrefix(): string {
    return `${Log.getDate()}: `;
  },

  V(message: string, value?: unknown): void {
    writeLine(console.debug, Log.VERBOSE_STYLE, message, value);
  },

  D(message: string, value?: unknown): void {
    writeLine(console.debug, Log.DEBUG_STYLE, message, value);
  },

  I(message: string, value?: unknown): void {
    writeLine(console.info, Log.INFO_STYLE, message, value);
  },

  W(message: string, value?: unknown): void {
    writeLine(console.warn, Log.WARNING_STYLE, message, value);
  },

  E(message: string, value?: unknown): void {
    writeLine(console.error, Log.ERROR_STYLE, message, value);
  },

  /** Shows what an action did to a store. */
  Action(store: string, previousState: unknown, action: { readonly type: string }, newState: unknown): void {
    console.groupCollapsed(`Action: ${action.type}, Store: ${store} @${Log.getDate()}`);
    console.log("%cPrev State", Log.VERBOSE_STYLE, previousState);
    console.log("%cAction    ", Log.INFO_STYLE, action);
    console.log("%cNew State ", Log.DEBUG_STYLE, newState);
    console.groupEnd();
  },
};
