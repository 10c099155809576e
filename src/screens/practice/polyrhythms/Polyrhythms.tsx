import { type MouseEvent, useEffect, useState } from "react";
import { AppId } from "../../../core/AppId";
import { AppButtonType } from "../../../core/theme/AppButtonType";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { PolyrhythmPractice } from "../../../drills/kiv/polyrhythms/PolyrhythmPractice";
import { AppButton } from "../../../frame/AppButton";
import { useRhythmDisplayStyle } from "../../../frame/canvas/useRhythmDisplayStyle";
import { useScreenKey } from "../../../frame/keyboard/ScreenKey";
import { OverlayManager } from "../../../frame/overlay/OverlayManager";
import { useForceUpdate } from "../../../frame/useForceUpdate";
import { useTexts } from "../../../frame/useTexts";
import { PlayButton } from "../PlayButton";
import { useKeptWriting } from "../useKeptWriting";
import { DecompositionOverlay } from "./DecompositionOverlay";
import "./Polyrhythms.css";
import { PolyrhythmsEditor } from "./PolyrhythmsEditor";
import { PolyrhythmsOptions } from "./PolyrhythmsOptions";
import { PolyrhythmsStaves } from "./PolyrhythmsStaves";
import { PolyrhythmsTitle } from "./PolyrhythmsTitle";

const overlayKey = "polyrhythmsDecomposition";
const hideOverlay = () => OverlayManager.hideOverlay(overlayKey);

export function Polyrhythms({ theme }: { theme: ThemeMode }) {
  const { getString } = useTexts(AppId.KIV);
  const update = useForceUpdate();
  const [practice] = useState(() => new PolyrhythmPractice(update));
  const style = useRhythmDisplayStyle();
  const { state, player, edit } = practice;

  useEffect(() => {
    player.open();
    return () => {
      player.close();
      hideOverlay();
    };
  }, [player]);

  useKeptWriting(() => practice.keepEdit());

  // The editor, which is drawn later, is asked first.
  useScreenKey({ key: " " }, () => {
    if (player.isReady) player.toggle();
    return true;
  });

  const showDecomposition = (event: MouseEvent<HTMLElement>) => {
    const grid = practice.requestGrid();
    if (!grid) return;
    // After a click the focus is not to return here, where Space would show the grid again in place of stopping.
    if (event.detail > 0) event.currentTarget.blur();
    OverlayManager.setOverlay(overlayKey, <DecompositionOverlay grid={grid} player={player} onClose={hideOverlay} />);
  };

  return (
    <>
      {edit && <PolyrhythmsEditor practice={practice} edit={edit} style={style} theme={theme} />}
      {/* Kept while a rhythm is edited, so that the focus can return to where it was. */}
      <div className="Polyrhythms" hidden={edit !== undefined}>
        <div className="Polyrhythms__Music">
          <PolyrhythmsTitle
            firstNumber={state.firstNumber}
            secondNumber={state.secondNumber}
            onFirstNumberChange={(number) => practice.setNumbers(number, state.secondNumber)}
            onSecondNumberChange={(number) => practice.setNumbers(state.firstNumber, number)}
          />
          <PolyrhythmsStaves practice={practice} style={style} theme={theme} />
          <div className="Polyrhythms__Help">{getString("polyrhythm_staff_helper", "polyrhythms")}</div>
          <div className="Polyrhythms__Buttons">
            <PlayButton player={player} theme={theme} />
            <AppButton buttonType={AppButtonType.Blue} theme={theme} height={44} onClick={showDecomposition}>
              {getString("polyrhythm_button_show_decomposition", "polyrhythms")}
            </AppButton>
          </div>
        </div>
        <PolyrhythmsOptions practice={practice} theme={theme} />
      </div>
    </>
  );
}
