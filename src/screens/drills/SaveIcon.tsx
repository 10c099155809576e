import { Icon } from "../../frame/icons/Icon";

/** Into the tray. */
export const SaveIcon = () => (
  <Icon>
    <path
      d="M12 4V14.5M7.5 10.5L12 15L16.5 10.5M4.5 15.5V19.5H19.5V15.5"
      fill="none"
      stroke="currentColor"
      strokeWidth="2"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Icon>
);
