import { clamp } from "../../core/utils/numbers";

/*
 * The pages of a tutorial stand in a column that scrolls. A `place` says how far it has come: 2 is the third page, 2.5 is
 * halfway to the fourth, and the number of pages is the empty slot after the last, where the tutorial ends.
 */

/** The illustration with the room above and under it. */
const fullIllustrationBand = 56 + 212 + 8;
/** Four lines and a staff. In a window that is zoomed in, the illustration shrinks to leave them this much. */
const leastPageHeight = 280;
/** An illustration that would be smaller than this is left out. */
const leastIllustrationScale = 0.5;
const navigationHeight = 162;
/** In a higher window the tutorial stays together in the middle. */
const greatestHeight = 860;

interface PageSize {
  readonly isFullSizeLayout: boolean;
}

/** In CSS pixels. */
export interface WizardLayout {
  /** Of what is seen at one time, and of what is left empty above and under it. */
  readonly height: number;
  readonly margin: number;
  /** What the illustration takes from a page that is not of full size, and by how much it is scaled to fit there. */
  readonly illustrationBand: number;
  readonly illustrationScale: number;
  readonly pageHeights: readonly number[];
  /** How far the column is scrolled on each page and, last, at its end. */
  readonly offsets: readonly number[];
  readonly maxScroll: number;
}

export function layoutWizard(pages: readonly PageSize[], height: number): WizardLayout {
  const used = Math.min(height, greatestHeight);
  // A page of no height could not be scrolled to.
  const room = Math.max(1, Math.floor(used - navigationHeight));
  const fittingScale = Math.min(1, (room - leastPageHeight) / fullIllustrationBand);
  const illustrationScale = fittingScale < leastIllustrationScale ? 0 : fittingScale;
  const illustrationBand = Math.round(illustrationScale * fullIllustrationBand);
  const pageHeight = room - illustrationBand;
  const pageHeights = pages.map((page) => pageHeight + (page.isFullSizeLayout ? illustrationBand : 0));
  // All pages end at the same line, so each comes into view by its own height.
  const offsets = [0];
  for (const step of [...pageHeights.slice(1), pageHeight]) offsets.push(offsets.at(-1)! + step);
  const margin = Math.floor((height - used) / 2);
  return { height, margin, illustrationBand, illustrationScale, pageHeights, offsets, maxScroll: offsets.at(-1)! };
}

export function getPlace({ offsets }: WizardLayout, scrollTop: number): number {
  // A zoomed window comes to rest up to a pixel beside the offset that it was sent to.
  const page = offsets.findLastIndex((offset) => offset < scrollTop + 1);
  const [start, end] = [offsets[page], offsets[page + 1]];
  if (start === undefined) return 0;
  return end === undefined || scrollTop < start + 1 ? page : page + (scrollTop - start) / (end - start);
}

/** Less than a notch of a wheel, and more than what is left of a swipe that has been held up. */
const turningDistance = 40;

/** The page at which the column rests once the user lets go: the next in its direction, unless it has hardly moved. */
export function getRestingPage(layout: WizardLayout, scrollTop: number, page: number, isForward: boolean): number {
  if (Math.abs(scrollTop - layout.offsets[page]!) < turningDistance) return page;
  return (isForward ? Math.ceil : Math.floor)(getPlace(layout, scrollTop));
}

/** A page has gone before the next begins to show. */
export function getPageOpacity(page: number, place: number): number {
  return clamp((0.5 - Math.abs(place - page)) / 0.4, 0, 1);
}

/** Next to a full-size page, the illustration comes and goes with the page that it stands over. */
export function getIllustrationOpacity(pages: readonly PageSize[], place: number): number {
  const index = Math.min(Math.floor(place), pages.length - 1);
  const [page, next = page] = [pages[index]!, pages[index + 1]];
  if (page.isFullSizeLayout) return next.isFullSizeLayout ? 0 : getPageOpacity(index + 1, place);
  return next.isFullSizeLayout ? getPageOpacity(index, place) : 1;
}

export function getScreenOpacity(numberOfPages: number, place: number): number {
  return clamp(numberOfPages - place, 0, 1);
}

/** Long texts are set smaller, so that they stay on their page. */
export function getFontSize(text = ""): number {
  const lines = Math.ceil(text.replaceAll(/<[^>]*>/g, "").length / 50);
  return 20 - 2 * Math.max(0, lines - 5);
}
