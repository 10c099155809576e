/** The crown before a score; white, as it stands on the coloured band of a header. */
export const ScoreIcon = () => (
  <svg className="ScoreIcon" viewBox="0 0 74.29 57.64" fill="#fff" aria-hidden="true">
    <path d="M14 43L5 18L18 28L21 11L32 25L37.145 8L42.29 25L53.29 11L56.29 28L69.29 18L60.29 43Z" />
    <path d="M14 48H60.29V54H14Z" />
    <circle cx="5" cy="16" r="4" />
    <circle cx="20.5" cy="8" r="4" />
    <circle cx="37.145" cy="5" r="4.5" />
    <circle cx="53.79" cy="8" r="4" />
    <circle cx="69.29" cy="16" r="4" />
  </svg>
);
