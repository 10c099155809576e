import { memo, type ReactNode } from "react";
import type { AppId } from "../../core/AppId";
import { MenuAction } from "../../core/menuActions";
import { MenuActionCallbacks } from "../contextMenu/MenuActionCallbacks";
import { useAppNavigate } from "../navigation/useAppNavigate";
import { useTexts } from "../useTexts";
import { HeaderButton } from "./HeaderButton";
import { BackIcon } from "./headerIcons";
import "./HeaderMenu.css";
import { LanguageSwitchIndicator } from "./LanguageSwitchIndicator";
import { OverflowMenuButton } from "./OverflowMenuButton";
import { RefreshButton } from "./RefreshButton";
import { SoundBankDownloadIndicator } from "./SoundBankDownloadIndicator";
import { SwitchThemeButton } from "./SwitchThemeButton";

export interface HeaderMenuProps {
  /** Whose data the refresh button fetches. */
  app?: AppId;
  /** Of the signs; white when absent. */
  color?: string;
  /** Takes the place of the refresh button; null leaves it out. */
  refreshIcon?: ReactNode;
  additionalIcons?: ReactNode;
  noBackIcon?: boolean;
  noSwitchThemeIcon?: boolean;
}

/** The row of signs across the top of a screen. */
export const HeaderMenu = memo(function HeaderMenu(props: HeaderMenuProps) {
  const {
    app,
    color,
    refreshIcon = <RefreshButton app={app} />,
    additionalIcons,
    noBackIcon,
    noSwitchThemeIcon,
  } = props;
  return (
    <div className="HeaderMenu" style={{ color }}>
      {!noBackIcon && <BackButton />}
      <div className="HeaderMenu__Space" />
      {additionalIcons}
      <LanguageSwitchIndicator />
      <SoundBankDownloadIndicator />
      {refreshIcon}
      {!noSwitchThemeIcon && <SwitchThemeButton />}
      <OverflowMenuButton />
    </div>
  );
});

function BackButton() {
  const { getString } = useTexts();
  const navigate = useAppNavigate();
  const goBack = () => {
    if (!MenuActionCallbacks.onAction(MenuAction.Back)) navigate(-1);
  };
  return (
    <HeaderButton tooltip={getString("history_go_back", "web")} onClick={goBack}>
      <BackIcon />
    </HeaderButton>
  );
}
