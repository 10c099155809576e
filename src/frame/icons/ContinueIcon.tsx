import { useId, type ReactNode } from "react";
import { AppId } from "../../core/AppId";
import { ThemeMode } from "../../core/theme/ThemeMode";

interface ContinueIconProps {
  app: AppId;
  theme: ThemeMode;
}

/** Drawn in black, which the light around them leaves out. */
const emblems: Readonly<Record<AppId, ReactNode>> = {
  /** A tuning fork. */
  [AppId.ZAV]: (
    <path
      transform="translate(160 82) rotate(30) scale(.72)"
      d="M-45 -100H-19V0A19 19 0 0 0 19 0V-100H45V0A45 45 0 0 1 13 43V84A20 20 0 1 1 -13 84V43A45 45 0 0 1 -45 0Z"
    />
  ),
  /** A metronome at the end of its swing. */
  [AppId.KIV]: (
    <g transform="translate(152 84) scale(.74)">
      <path d="M-82 94L-38 -94H38L82 94Z" />
      <path d="M-46 50L-24 -66H24L46 50Z" fill="white" />
      <g transform="translate(0 50) rotate(32)">
        <path d="M0 0V-158" stroke="white" strokeWidth="40" />
        <path d="M0 0V-158" stroke="black" strokeWidth="15" strokeLinecap="round" />
        <path d="M-27 -124H27L19 -82H-19Z" />
      </g>
    </g>
  ),
  /** A bass clef. */
  [AppId.YOSK]: (
    <g transform="translate(64 -76) scale(.42)">
      <path d="M174 211C144 211 80 242 80 301C80 330 97 352 127 352C152 352 172 335 172 308C172 285 152 267 130 267C119 267 108 273 103 277C106 259 125 225 170 225C211 225 231 258 231 325C231 377 198 452 159 487C117 525 78 543 77 543C71 546 72 558 81 557C84 557 128 539 165 510C221 470 284 399 284 325C284 255 246 211 174 211Z" />
      <circle cx="322" cy="272" r="22" />
      <circle cx="322" cy="370" r="22" />
    </g>
  ),
};

/** The emblem of the app, standing in a slanted light. */
export function ContinueIcon({ app, theme }: ContinueIconProps) {
  const mask = useId();
  return (
    <svg viewBox="0 0 252 166" aria-hidden="true">
      <mask id={mask}>
        <path d="M0 0H252V166H0Z" fill="white" />
        {emblems[app]}
      </mask>
      <path d="M74 0H252V166H0Z" fill={theme === ThemeMode.Dark ? "#313131" : "#EEEEEE"} mask={`url(#${mask})`} />
    </svg>
  );
}
