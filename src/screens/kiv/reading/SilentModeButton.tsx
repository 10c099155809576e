import Tooltip from "@mui/material/Tooltip";
import { AppId } from "../../../core/AppId";
import { isSilentMode } from "../../../drills/kiv/tapping/reading/silentMode";
import { Icon } from "../../../frame/icons/Icon";
import { useTexts } from "../../../frame/useTexts";
import "./SilentModeButton.css";

/** A note that is struck through: the instruments fall silent, and the metronome goes on. */
export function SilentModeButton({ accentColor, onClick }: { accentColor: string; onClick: () => void }) {
  const { getString } = useTexts(AppId.KIV);
  return (
    <Tooltip title={getString("drill_silent_mode", "drill")} placement="top-start">
      <button
        type="button"
        className="SilentModeButton"
        style={{ "--accent": accentColor }}
        aria-pressed={isSilentMode()}
        onClick={onClick}
      >
        <Icon>
          <ellipse cx="9.4" cy="17" rx="3.7" ry="2.8" transform="rotate(-20 9.4 17)" />
          <path d="M11.4 16.5V3.5H13C13.4 6.2 17.6 6.9 17 11.4C16.3 9.3 14.8 8.6 13 8.2V16.5Z" />
          <path d="M4.5 5.5L19.5 19.5" stroke="currentColor" strokeWidth="1.8" strokeLinecap="round" />
        </Icon>
      </button>
    </Tooltip>
  );
}
