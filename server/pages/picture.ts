/*
 * Draws the banner and the icon of the pages once, when the module is loaded. The banner is markup
 * that stands in the page itself, while the icon becomes a data URL, which the page's content
 * policy admits as an image.
 */
import { html } from "./html";

/**
 * Steps from the middle line. For -2 the line starts at y = 150 - 52 = 98, ends at 98 - 16 = 82
 * and has an opacity of 0.85 - 0.24 = 0.61.
 */
const staffLines = [-2, -1, 0, 1, 2];

/** Five quiet lines that begin to swing in the light of the three apps, and one note that sounds. */
export const picture = html`<svg
  class="Picture"
  viewBox="0 0 960 300"
  preserveAspectRatio="xMidYMid slice"
  aria-hidden="true"
>
  <path d="M0 0H960V300H0Z" fill="#23304a" />
  <path d="M420 0H560L440 300H300Z" fill="#a32b30" />
  <path d="M560 0H700L580 300H440Z" fill="#347f5a" />
  <path d="M700 0H840L720 300H580Z" fill="#36778e" />
  <g fill="none" stroke="#f8eedd" stroke-width="3">
    ${staffLines.map((line) => {
      const y = 150 + 26 * line;
      const swing = 150 + 12 * line;
      return html`<path
        d="M0 ${y}H240C400 ${y} 420 ${swing - 70} 540 ${swing - 30}S720 ${swing + 90} 960 ${y + 8 * line}"
        opacity="${0.85 - 0.12 * Math.abs(line)}"
      />`;
    })}
  </g>
  <path d="M563 112V20" stroke="#ffb84a" stroke-width="6" />
  <ellipse cx="541" cy="119" rx="25" ry="18" transform="rotate(-22 541 119)" fill="#ffb84a" />
</svg>`;

/** Three notes under one beam. */
const icon = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
  <rect width="64" height="64" rx="14" fill="#f8eedd"/>
  <path d="M20 45V20M36 42V17M52 39V14" stroke="#23304a" stroke-width="4"/>
  <path d="M18 18L54 10V18L18 26Z" fill="#23304a"/>
  <ellipse cx="15" cy="46" rx="7" ry="5" fill="#a32b30"/>
  <ellipse cx="31" cy="43" rx="7" ry="5" fill="#347f5a"/>
  <ellipse cx="47" cy="40" rx="7" ry="5" fill="#36778e"/>
</svg>`;
/**
 * Encoded, because the bare # of the first colour would begin the fragment of the URL and cut the
 * drawing off there.
 */
export const iconAddress = `data:image/svg+xml,${encodeURIComponent(icon)}`;
