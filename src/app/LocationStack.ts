/** One entry of the window's history. */
export interface Place {
  readonly pathname: string;
  /** Unique to the entry: the same path visited again has another one. */
  readonly key: string;
}

/** How the window came to a place; `POP` is any move through the history, forward too. */
export type NavigationKind = "PUSH" | "POP" | "REPLACE";

/** The browser forgets the older ones, and does not move at all when it is sent further back. */
const mostEntries = 50;

/** Follows the window's history, which a page can move through but not read. */
export class LocationStack {
  private entries: readonly Place[] = [];
  private current = -1;

  getCurrent(): Place | undefined {
    return this.entries[this.current];
  }

  /** The entries that going back would reach, the nearest first. */
  getEntriesBehind(): readonly Place[] {
    return this.entries.slice(0, Math.max(this.current, 0)).reverse();
  }

  /** False when the place is the one already shown: a screen may report it at every draw. */
  report(place: Place, kind: NavigationKind): boolean {
    if (isSameEntry(this.getCurrent(), place)) return false;
    if (kind === "POP") this.moveTo(place);
    else if (kind === "REPLACE" && this.current >= 0) this.entries = this.entries.with(this.current, place);
    else this.push(place);
    return true;
  }

  /** The user may have jumped several steps at once, back or forward, so the entry is looked up instead of counted. */
  private moveTo(place: Place): void {
    const known = this.entries.findIndex((entry) => isSameEntry(entry, place));
    if (known >= 0) {
      this.current = known;
    } else {
      // An entry from before a reload of the page: what lies around it is unknown.
      this.entries = [place];
      this.current = 0;
    }
  }

  /** Whatever lay ahead is gone once the user goes somewhere new. */
  private push(place: Place): void {
    this.entries = [...this.entries.slice(0, this.current + 1), place].slice(-mostEntries);
    this.current = this.entries.length - 1;
  }
}

export function isSameEntry(one: Place | undefined, other: Place | undefined): boolean {
  return one?.key === other?.key && one?.pathname === other?.pathname;
}
