/*
 * Draws the icons for the controls of a list, each from a few strokes in an `Icon` that share the
 * properties of `pen`.
 */
import { Icon } from "../icons/Icon";
import { pen } from "../icons/pen";

/**
 * Each `h0` is a line of no length, which shows as a dot only with round or square caps;
 * `strokeWidth` sets its size and must follow `pen` to win over it.
 */
export const DragHandleIcon = () => (
  <Icon>
    <path {...pen} strokeWidth="3.4" d="M9 6h0M15 6h0M9 12h0M15 12h0M9 18h0M15 18h0" />
  </Icon>
);

export const PlusIcon = () => (
  <Icon>
    <path {...pen} d="M12 5V19M5 12H19" />
  </Icon>
);

export const CutIcon = () => (
  <Icon>
    <circle {...pen} cx="6" cy="18" r="3" />
    <circle {...pen} cx="18" cy="18" r="3" />
    <path {...pen} d="M8 15.5L18 3M16 15.5L6 3" />
  </Icon>
);

export const CopyIcon = () => (
  <Icon>
    <rect {...pen} x="8" y="7" width="13" height="15" rx="2" />
    <path {...pen} d="M3.5 16V4.5A2 2 0 0 1 5.5 2.5H15" />
  </Icon>
);

export const PasteIcon = () => (
  <Icon>
    <path {...pen} d="M8 4.5H6A2 2 0 0 0 4 6.5V20A2 2 0 0 0 6 22H18A2 2 0 0 0 20 20V6.5A2 2 0 0 0 18 4.5H16" />
    <rect {...pen} x="8" y="2" width="8" height="5" rx="1" />
  </Icon>
);
