import { Icon } from "../icons/Icon";
import { pen } from "../icons/pen";

/** Takes back what was written last. */
export const CorrectIcon = () => (
  <Icon>
    <path {...pen} d="M8.5 5H19A2 2 0 0 1 21 7V17A2 2 0 0 1 19 19H8.5L3 12ZM11.5 9.5L16.5 14.5M16.5 9.5L11.5 14.5" />
  </Icon>
);

/** The sign at the end of a repeated passage. */
export const ReplayIcon = () => (
  <Icon>
    <path {...pen} d="M15.5 5V19" />
    <path d="M18.5 4H21.5V20H18.5Z" />
    <circle cx="10.5" cy="9.3" r="1.7" />
    <circle cx="10.5" cy="14.7" r="1.7" />
  </Icon>
);

export const PauseIcon = () => (
  <Icon>
    <rect x="6" y="5" width="4" height="14" rx="1" />
    <rect x="14" y="5" width="4" height="14" rx="1" />
  </Icon>
);

export const NextIcon = () => (
  <Icon>
    <path {...pen} d="M4 12H19.5M13 5.5L19.5 12L13 18.5" />
  </Icon>
);

export const CheckIcon = () => (
  <Icon>
    <path {...pen} d="M4.5 12.5L10 18L20 6.5" />
  </Icon>
);
