/** A note flies towards the player, out of the far end of the staff. */
export const ArcadeIcon = () => (
  <svg className="ArcadeIcon" width="88" height="88" viewBox="0 0 88 88" aria-hidden="true">
    <circle cx="44" cy="44" r="44" fill="#1f4265" />
    <path
      d="M12 45L79 17.5M12 45L86 32M12 45H88M12 45L86 58M12 45L79 72.5"
      stroke="#f8eedd"
      strokeWidth="1.6"
      strokeOpacity="0.5"
    />
    <g transform="rotate(8 56 50)" fill="#ffb84a">
      <ellipse cx="54" cy="58" rx="11.5" ry="8.2" transform="rotate(-20 54 58)" />
      <path d="M61.6 55V19H65V55Z" />
    </g>
  </svg>
);
