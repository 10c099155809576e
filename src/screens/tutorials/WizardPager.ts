import { getPlace, getRestingPage, type WizardLayout } from "./layoutWizard";
import type { WizardPage } from "./WizardPage";

/** How long a page that was scrolled to holds the view, which swallows the rest of the gesture. */
const pinMs = 400;
/** Some wheels end a scroll with each of their small steps. */
const restMs = 120;

interface WizardPagerListener {
  scrollTo(top: number, behavior: "smooth" | "instant"): void;
  onPlace(place: number): void;
  onEnd(): void;
}

/** Follows the scrolling of one showing of a tutorial, and tells its pages when the user comes and goes. */
export class WizardPager {
  private place = 0;
  private isForward = true;
  private selected = 0;
  private readonly seen = new Set<WizardPage>();
  /** The pages on the way there are not selected. */
  private goingToPage?: number;
  private pinTimer?: ReturnType<typeof setTimeout>;
  private restTimer?: ReturnType<typeof setTimeout>;
  private hasEnded = false;

  constructor(
    private readonly pages: readonly WizardPage[],
    private layout: WizardLayout,
    private readonly listener: WizardPagerListener,
  ) {}

  open(): void {
    this.showSelected();
    this.enterSelected();
  }

  /** The user stays on their page, whatever its offset has become. */
  setLayout(layout: WizardLayout): void {
    this.layout = layout;
    this.goingToPage = undefined;
    this.showSelected();
  }

  onScroll(scrollTop: number): void {
    if (this.hasEnded) return;
    clearTimeout(this.restTimer);
    if (this.pinTimer !== undefined) return this.showSelected();
    const before = this.place;
    const place = getPlace(this.layout, scrollTop);
    if (place !== before) this.isForward = place > before;
    this.setPlace(place);
    if (this.goingToPage !== undefined) {
      if (Math.round(place) === this.goingToPage) this.arriveAt(this.goingToPage);
    } else if (Math.floor(place) > Math.floor(before)) this.stopAt(Math.floor(place));
    else if (Math.ceil(place) < Math.ceil(before)) this.stopAt(Math.ceil(place));
    if (scrollTop > 0.99 * this.layout.maxScroll) this.end();
  }

  /** Between two pages there is nothing to read. */
  onScrollEnd(scrollTop: number): void {
    if (this.hasEnded || this.pinTimer !== undefined) return;
    const page = this.goingToPage ?? getRestingPage(this.layout, scrollTop, this.selected, this.isForward);
    clearTimeout(this.restTimer);
    if (page !== getPlace(this.layout, scrollTop)) this.restTimer = setTimeout(() => this.goToPage(page), restMs);
  }

  /** A page on or back. On from the last page lies the end. */
  turn(step: 1 | -1): void {
    const page = (this.goingToPage ?? Math.round(this.place)) + step;
    if (page >= 0 && page <= this.pages.length) this.goToPage(page);
  }

  goToPage(page: number): void {
    if (this.hasEnded) return;
    this.release();
    this.goingToPage = page === this.place ? undefined : page;
    this.listener.scrollTo(this.layout.offsets[page]!, "smooth");
  }

  /** Read through or skipped. */
  end(): void {
    if (this.hasEnded) return;
    this.hasEnded = true;
    this.pages[this.selected]!.onDeselected();
    this.listener.scrollTo(0, "instant");
    this.listener.onEnd();
  }

  close(): void {
    this.release();
    for (const page of this.seen) page.onWizardStop();
  }

  private arriveAt(page: number): void {
    this.goingToPage = undefined;
    if (page === this.selected || page === this.pages.length) return;
    this.pages[this.selected]!.onDeselected();
    this.selected = page;
    this.enterSelected();
  }

  private enterSelected(): void {
    const page = this.pages[this.selected]!;
    const firstTime = !this.seen.has(page);
    this.seen.add(page);
    page.onSelected(firstTime);
  }

  private stopAt(page: number): void {
    this.arriveAt(page);
    // The first page is held by the top of the column.
    if (page === 0 || page === this.pages.length) return;
    this.pinTimer = setTimeout(() => this.release(), pinMs);
    this.showSelected();
  }

  private release(): void {
    clearTimeout(this.restTimer);
    clearTimeout(this.pinTimer);
    this.pinTimer = undefined;
  }

  private showSelected(): void {
    this.setPlace(this.selected);
    this.listener.scrollTo(this.layout.offsets[this.selected]!, "instant");
  }

  private setPlace(place: number): void {
    this.place = place;
    this.listener.onPlace(place);
  }
}
