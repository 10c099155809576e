interface StarIconProps {
  /** Fills the star; without one only its outline is drawn, in the colour of the text around it. */
  color?: string;
  className?: string;
}

/** As large as its place allows. */
export const StarIcon = ({ color, className }: StarIconProps) => (
  <svg className={className} viewBox="0 0 512 512" aria-hidden="true">
    <path
      d="M256 51L322 185L470 206L363 311L388 458L256 388L124 458L149 311L42 206L190 185Z"
      fill={color ?? "none"}
      stroke={color ?? "currentColor"}
      strokeWidth="36"
      strokeLinejoin="round"
    />
  </svg>
);
