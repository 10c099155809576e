import { Icon } from "../../frame/icons/Icon";
import { pen } from "../../frame/icons/pen";

/** A disk: an arrow into a tray stands for what is being downloaded, and can be beside it. */
export const SaveIcon = () => (
  <Icon>
    <path {...pen} d="M4.5 4.5H15.5L19.5 8.5V19.5H4.5ZM8.5 4.5V8.5H14M8 19.5V13.5H16V19.5" />
  </Icon>
);
