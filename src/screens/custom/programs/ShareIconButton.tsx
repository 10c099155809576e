import { HeaderButton } from "../../../frame/header/HeaderButton";
import { Icon } from "../../../frame/icons/Icon";
import { pen } from "../../../frame/icons/pen";

export function ShareIconButton({ tooltip, onClick }: { tooltip: string; onClick: () => void }) {
  return (
    <HeaderButton tooltip={tooltip} onClick={onClick}>
      <Icon>
        <path {...pen} d="M17.5 5.5L6 12L17.5 18.5" />
        <circle cx="17.5" cy="5.5" r="3" />
        <circle cx="6" cy="12" r="3" />
        <circle cx="17.5" cy="18.5" r="3" />
      </Icon>
    </HeaderButton>
  );
}
