import Tooltip from "@mui/material/Tooltip";
import { memo } from "react";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import type { ReadingRun } from "../../../drills/kiv/tapping/reading/ReadingRun";
import { Icon } from "../../../frame/icons/Icon";
import { useTexts } from "../../../frame/useTexts";
import { freeTapKeys } from "../tapping/freeTapKeys";
import "./SilentModeButton.css";

interface SilentModeButtonProps {
  run: ReadingRun;
  accentColor: string;
}

/** A note that is struck through: the instruments fall silent, and the metronome goes on. */
export const SilentModeButton = memo(function SilentModeButton({ run, accentColor }: SilentModeButtonProps) {
  const { getString } = useTexts(AppId.KIV);
  const isOn = useStore(getAppDataStore(AppId.KIV), (state) => state.readingDrillsSilentMode);
  const toggle = () => {
    run.toggleSilentMode();
    freeTapKeys();
  };
  return (
    <Tooltip title={getString("drill_silent_mode", "drill")} placement="top-start">
      <button
        type="button"
        className="SilentModeButton"
        style={{ "--accent": accentColor }}
        aria-pressed={isOn}
        onClick={toggle}
      >
        <Icon>
          <ellipse cx="9.4" cy="17" rx="3.7" ry="2.8" transform="rotate(-20 9.4 17)" />
          <path d="M11.4 16.5V3.5H13C13.4 6.2 17.6 6.9 17 11.4C16.3 9.3 14.8 8.6 13 8.2V16.5Z" />
          <path d="M4.5 5.5L19.5 19.5" stroke="currentColor" strokeWidth="1.8" strokeLinecap="round" />
        </Icon>
      </button>
    </Tooltip>
  );
});
