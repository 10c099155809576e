import { randomInt } from "../../core/utils/chance";
import type { DrillContentProps } from "../../drills/DrillProps";
import { isRightScale } from "../../drills/zav/questions/scaleQuestion";
import { compareScale, previewScale, scaleRecognition } from "../../drills/zav/scales/scaleRecognition";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { useTexts } from "../../frame/useTexts";
import { getScaleMarkup } from "../../music/pitch/getScaleMarkup";
import { ScaleList } from "./answers/ScaleList";
import { useZAVDrill } from "./useZAVDrill";
import { ZAVDrillScreen } from "./ZAVDrillScreen";

/** A scale sounds, and the user names it. */
export function ScaleRecognitionDrill({ drillProps }: { drillProps: DrillContentProps }) {
  const drill = useZAVDrill(ZAVDrillType.ScaleRecognition, drillProps, scaleRecognition);
  const { run, theme, actionBarColor } = drill;
  const { state, config } = run;
  const { getString } = useTexts();
  return (
    <ZAVDrillScreen
      drill={drill}
      question={getString("SR_question", "drill")}
      correction={state.asked ? getScaleMarkup(state.asked.scale.getType()) : ""}
      inputType="list"
    >
      <ScaleList
        scales={config.scales}
        onScaleClick={(scale) =>
          run.choose({
            isRight: () => isRightScale(state.asked, scale),
            compare: () => compareScale(state, scale),
            preview: () => previewScale(config, scale, randomInt),
          })
        }
        tint={actionBarColor}
        theme={theme}
      />
    </ZAVDrillScreen>
  );
}
