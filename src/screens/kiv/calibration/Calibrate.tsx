import { useEffect, useRef, useState } from "react";
import { useStore } from "zustand";
import type { MIDIInputListener } from "../../../audio/midi/MIDIInputListener";
import { AppId } from "../../../core/AppId";
import { loopIntervalMs } from "../../../core/build";
import { nanoTime, toNanos } from "../../../core/utils/time";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { Calibration } from "../../../drills/kiv/calibration/Calibration";
import { CalibrationStep } from "../../../drills/kiv/calibration/CalibrationStep";
import { useScreenKey } from "../../../frame/keyboard/ScreenKey";
import { useFocusReturn } from "../../../frame/navigation/useFocusReturn";
import { TapInputButton } from "../../../frame/TapInputButton";
import { useForceUpdate } from "../../../frame/useForceUpdate";
import { useMIDIInput } from "../../../frame/useMIDIInput";
import { useTexts } from "../../../frame/useTexts";
import "./Calibrate.css";
import { CalibrateButtons } from "./CalibrateButtons";
import { getCalibrateMessage } from "./getCalibrateMessage";
import { MetronomeIcon } from "./MetronomeIcon";

interface CalibrateProps {
  /** The delay is in the store, where a drill that had to wait for it finds it by itself. */
  onFinished?: () => void;
}

/** Lets the user tap along with a steady pulse, to find out how late the taps arrive. */
export function Calibrate({ onFinished }: CalibrateProps) {
  const updateUI = useForceUpdate();
  const { getString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const isMIDIEnabled = useStore(SettingsStore, (state) => state[AppId.KIV].isMIDIEnabled);
  const [calibration] = useState(() => new Calibration(updateUI));
  const [midiKeys] = useState<MIDIInputListener>(() => ({
    onNoteOn: (_note, _alteration, _octave, _velocity, timeNanos) => calibration.tap(timeNanos),
  }));

  useEffect(() => {
    calibration.open();
    const timer = setInterval(() => calibration.tick(nanoTime()), loopIntervalMs);
    return () => {
      clearInterval(timer);
      calibration.close();
    };
  }, [calibration]);
  useMIDIInput(AppId.KIV, midiKeys);
  useScreenKey({ key: " " }, (event) => {
    calibration.tap(toNanos(event.timeStamp));
    return true;
  });

  useFocusReturn();
  const guide = useRef<HTMLDivElement>(null);
  const isIntroduction = calibration.step < CalibrationStep.Ready;
  const title = getString("calibrate_title", "calibrate", AppId.KIV);
  return (
    <div className={`Calibrate Calibrate--${theme}`}>
      <div className="Calibrate__Content">
        <MetronomeIcon />
        {/* Screen readers keep the space bar to themselves everywhere else. */}
        <div ref={guide} className="Calibrate__Guide" role="application" aria-label={title} tabIndex={-1}>
          {isIntroduction && <h2 className="Calibrate__Title">{title}</h2>}
          <p
            className="Calibrate__Message"
            role="status"
            // The taps are not counted aloud: the clicks have to be heard.
            aria-live={calibration.step === CalibrationStep.Tap && calibration.hasTaps() ? "off" : undefined}
          >
            {getCalibrateMessage(calibration, isMIDIEnabled)}
          </p>
          {!isIntroduction && !calibration.isReported && (
            <TapInputButton onTap={calibration.tap} width={200} height={200} theme={theme} />
          )}
        </div>
      </div>
      <CalibrateButtons
        calibration={calibration}
        theme={theme}
        onFinished={onFinished}
        // A button in focus would keep the space bar, with which the user taps.
        onClick={() => guide.current?.focus({ preventScroll: true })}
      />
    </div>
  );
}
