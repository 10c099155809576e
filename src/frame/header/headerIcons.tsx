import { Icon } from "../icons/Icon";
import { pen } from "../icons/pen";

export const BackIcon = () => (
  <Icon>
    <path {...pen} d="M20 12H4.5M11 5.5L4.5 12L11 18.5" />
  </Icon>
);

export const RefreshIcon = () => (
  <Icon>
    <path {...pen} d="M19.5 12A7.5 7.5 0 1 1 17.3 6.7L19.5 9M19.5 4V9H14.5" />
  </Icon>
);

/** Light and dark halves of one disc. */
export const ThemeIcon = () => (
  <Icon>
    <circle {...pen} cx="12" cy="12" r="8" />
    <path d="M12 4A8 8 0 0 1 12 20Z" />
  </Icon>
);

export const MoreIcon = () => (
  <Icon>
    <circle cx="12" cy="5.5" r="2" />
    <circle cx="12" cy="12" r="2" />
    <circle cx="12" cy="18.5" r="2" />
  </Icon>
);
