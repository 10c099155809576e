import "./MetronomeIcon.css";

const marks = [264, 360, 456, 552, 648];

/**
 * The metronome of the app's pictures. It stands still on purpose: whoever could watch the beat would tap to what they
 * see and not to what they hear.
 */
export const MetronomeIcon = () => (
  <svg className="MetronomeIcon" viewBox="0 0 1200 1200" aria-hidden="true">
    <path d="M256 1080L456 64H744L944 1080Z" />
    <rect x="200" y="1064" width="800" height="72" rx="12" />
    <path className="MetronomeIcon__Hollow" d="M400 888L508 168H692L800 888Z" />
    {marks.map((y) => (
      <rect key={y} x="560" y={y} width="80" height="12" />
    ))}
    <g className="MetronomeIcon__Pendulum" transform="translate(600 888) rotate(32)">
      <rect x="-16" y="-904" width="32" height="920" rx="16" />
      <path d="M-88 -712H88L60 -544H-60Z" />
    </g>
  </svg>
);
