import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import type { RefObject } from "react";
import { AppId } from "../../core/AppId";
import { AppButtonType } from "../../core/theme/AppButtonType";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { AppButton } from "../../frame/AppButton";
import { useScreenKey } from "../../frame/keyboard/ScreenKey";
import { useTexts } from "../../frame/useTexts";
import "./WizardNavigation.css";
import type { WizardPager } from "./WizardPager";

const buttonTypes: Readonly<Record<AppId, AppButtonType>> = {
  [AppId.ZAV]: AppButtonType.Red,
  [AppId.KIV]: AppButtonType.Green,
  [AppId.YOSK]: AppButtonType.Blue,
};

interface WizardNavigationProps {
  app: AppId;
  theme: ThemeMode;
  numberOfPages: number;
  currentPage: number;
  pager: RefObject<WizardPager | undefined>;
}

/** The ways through a tutorial other than scrolling: its buttons and its keys. */
export function WizardNavigation({ app, theme, numberOfPages, currentPage, pager }: WizardNavigationProps) {
  const { getString, formatString } = useTexts(app);
  const turn = (step: 1 | -1) => () => {
    pager.current?.turn(step);
    return true;
  };
  useScreenKey({ key: " " }, turn(1));
  useScreenKey({ key: "Enter" }, turn(1));
  useScreenKey({ key: "ArrowDown" }, turn(1));
  useScreenKey({ key: "PageDown" }, turn(1));
  useScreenKey({ key: "ArrowUp" }, turn(-1));
  useScreenKey({ key: "PageUp" }, turn(-1));

  return (
    <div className="Wizard__Navigation">
      {numberOfPages > 1 && (
        <div className="Wizard__Navigation__Circles">
          {Array.from({ length: numberOfPages }, (_, page) => (
            <button
              key={page}
              className="Wizard__Navigation__Circle"
              aria-label={formatString("wizard_page", "wizards", { number: page + 1, total: numberOfPages })}
              aria-current={page === currentPage && "step"}
              onClick={() => pager.current?.goToPage(page)}
            />
          ))}
        </div>
      )}
      <Tooltip title={getString("wizard_next", "wizards")} placement="right">
        <IconButton className="Wizard__Navigation__Chevron" onClick={turn(1)}>
          <svg viewBox="0 0 24 24" aria-hidden>
            <path d="M5 9l7 7 7-7" />
          </svg>
        </IconButton>
      </Tooltip>
      <AppButton buttonType={buttonTypes[app]} theme={theme} minWidth={160} onClick={() => pager.current?.end()}>
        {getString(currentPage === numberOfPages - 1 ? "wizard_done" : "wizard_skip", "wizards")}
      </AppButton>
    </div>
  );
}
