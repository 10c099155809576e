/** A note flies out of the far end of the staff. */
export const ArcadeIcon = () => (
  <svg className="ArcadeIcon" width="88" height="88" viewBox="0 0 88 88" aria-hidden="true">
    <circle cx="44" cy="44" r="44" fill="#1f4265" />
    <path d="M10 47L88 16M10 47L88 33M10 47H88M10 47L88 64M10 47L86 80" stroke="#f3ead8" strokeWidth="1.6" opacity="0.55" />
    <g transform="rotate(-14 58 48)" fill="#f7b23e">
      <ellipse cx="55" cy="56" rx="11" ry="8" transform="rotate(-18 55 56)" />
      <path d="M62.4 54V20H65.6V54Z" />
    </g>
  </svg>
);
