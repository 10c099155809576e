import "./NaturalSignIcon.css";

/** Stands in the middle of the wheel of notes. */
export function NaturalSignIcon() {
  return (
    <svg className="NaturalSignIcon" viewBox="0 0 800 880" fill="currentColor" aria-hidden="true">
      <path d="M276 60h48v258l200-50v552h-48V562l-200 50zM324 398v122l152-38V360z" fillRule="evenodd" />
    </svg>
  );
}
