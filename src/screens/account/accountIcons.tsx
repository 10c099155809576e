import { Icon } from "../../frame/icons/Icon";
import { pen } from "../../frame/icons/pen";

export const PersonIcon = () => (
  <Icon>
    <circle cx="12" cy="8" r="4" />
    <path d="M4.5 20V19C4.5 15.5 8 13.8 12 13.8S19.5 15.5 19.5 19V20Z" />
  </Icon>
);

export const PencilIcon = () => (
  <Icon>
    <path {...pen} d="M4.5 19.5L5.5 15L16 4.5L19.5 8L9 18.5ZM13.5 7L17 10.5" />
  </Icon>
);

export const PictureIcon = () => (
  <Icon>
    <path {...pen} d="M4 5H20V19H4ZM4 16L9 11L15 19M13 16L16 13L20 17" />
    <circle cx="15.5" cy="9" r="1.5" />
  </Icon>
);

export const UndoIcon = () => (
  <Icon>
    <path {...pen} d="M8.5 5L4.5 9L8.5 13M4.5 9H14.5A5 5 0 0 1 14.5 19H9" />
  </Icon>
);

export const BinIcon = () => (
  <Icon>
    <path {...pen} d="M4.5 7H19.5M9.5 7V4H14.5V7M6.5 7L7.5 20H16.5L17.5 7" />
  </Icon>
);
