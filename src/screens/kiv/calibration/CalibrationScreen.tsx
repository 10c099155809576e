import { useLocation } from "react-router";
import { AppId } from "../../../core/AppId";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { RhythmToolPage } from "../RhythmToolPage";
import { Calibrate } from "./Calibrate";

const app = AppId.KIV;

/** The page on which a user measures the delay of their taps again. */
export function CalibrationScreen() {
  useAppRoute();
  const { getString } = useTexts();
  const navigate = useAppNavigate();
  // Going to the page from the page itself silences the clicks, so it begins anew.
  const { key } = useLocation();
  return (
    <RhythmToolPage title={getString("menu_calibrate", "menu", app)}>
      <Calibrate key={key} onFinished={() => navigate(-1)} />
    </RhythmToolPage>
  );
}
