import { getAppDataStore } from "../../core/stores/AppDataStore";
import { startCloudSync } from "../../core/stores/cloudMarks";
import { DrillMode } from "../../core/DrillMode";
import type { DrillProps } from "../DrillProps";
import { getUniqueDrillNumber } from "../getDrill";

/** Remembers where the user is, for the home screen to go on from there. Arcade and quick custom drills lead nowhere. */
export function recordLastDrill(props: DrillProps): void {
  const { app } = props;
  const store = getAppDataStore(app);
  const { lastDrill, lastCustomProgramDrill } = store.getState();
  switch (props.type) {
    case DrillMode.Classic:
    case DrillMode.Easy: {
      const value = getUniqueDrillNumber(props);
      if (value === lastDrill && !lastCustomProgramDrill) return;
      store.dispatch({ type: "SetLastDrill", payload: { value } });
      break;
    }
    case DrillMode.CustomProgramDrill: {
      const value = `${props.customProgram.uid}/${props.customProgramDrill.uid}`;
      if (value === lastCustomProgramDrill) return;
      store.dispatch({ type: "SetLastCustomProgramDrill", payload: { value } });
      break;
    }
    default:
      return;
  }
  startCloudSync(app);
}
