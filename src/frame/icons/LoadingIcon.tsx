interface LoadingIconProps {
  width?: number;
  height?: number;
  stroke?: string;
  strokeWidth?: number;
  strokeOpacity?: number;
  /** Turns in a second. */
  speed?: number;
  className?: string;
}

/** A quarter of a circle that runs round and round. */
export function LoadingIcon({
  width = 38,
  height = 38,
  stroke = "#fff",
  strokeWidth = 2,
  strokeOpacity,
  speed = 1,
  className = "",
}: LoadingIconProps) {
  return (
    <svg
      className={`icon-loading ${className}`}
      width={width}
      height={height}
      viewBox="0 0 38 38"
      fill="none"
      stroke={stroke}
      strokeWidth={strokeWidth}
      overflow="visible"
      aria-hidden="true"
    >
      <circle cx="19" cy="19" r="18" strokeOpacity="0.5" />
      <path d="M37 19A18 18 0 0 0 19 1" strokeOpacity={strokeOpacity}>
        <animateTransform
          attributeName="transform"
          type="rotate"
          from="0 19 19"
          to="360 19 19"
          dur={`${1 / speed}s`}
          repeatCount="indefinite"
        />
      </path>
    </svg>
  );
}
