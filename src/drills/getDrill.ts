/*
 * Turns the props of a page into the drill it plays, and a drill into the number that the store
 * knows it by. The mode in props.type decides which class is built or which existing custom drill
 * is handed over.
 */
import { AppConfig } from "../core/AppConfig";
import { AppId } from "../core/AppId";
import { DrillMode } from "../core/DrillMode";
import { ArcadeDrill } from "./ArcadeDrill";
import { ClassicModeDrill } from "./ClassicModeDrill";
import { CustomDrill } from "./custom/CustomDrill";
import type { ArcadeDrillProps, ClassicDrillProps, DrillProps, EasyDrillProps } from "./DrillProps";
import { EasyDrill } from "./EasyDrill";

type BuiltInDrill = ClassicModeDrill | EasyDrill | ArcadeDrill;

/** Returns the drill that a page plays. Throws when there is no such built-in drill. */
export function getDrill(props: ClassicDrillProps | EasyDrillProps | ArcadeDrillProps): BuiltInDrill;
/**
 * Callers whose props are known to be built-in match the overload above and need not rule out a
 * CustomDrill.
 */
export function getDrill(props: DrillProps): BuiltInDrill | CustomDrill;
export function getDrill(props: DrillProps): BuiltInDrill | CustomDrill {
  switch (props.type) {
    case DrillMode.Classic:
      return new ClassicModeDrill(props.app, props.level, props.chapter, props.drill);
    case DrillMode.Easy:
      return new EasyDrill(props.chapter, props.drill);
    case DrillMode.Arcade:
      return new ArcadeDrill(props.app, props.drill);
    case DrillMode.CustomProgramDrill:
      return props.customProgramDrill.getCustomDrill(props.app);
    case DrillMode.QuickCustomDrill:
      return props.quickCustomDrill;
  }
}

/** The number under which the store remembers a built-in drill; 0 for custom drills. */
export function getUniqueDrillNumber(props: DrillProps): number {
  // Builds the drill first, so a place that does not exist throws here too.
  const drill = getDrill(props);
  if (drill instanceof CustomDrill) return 0;
  // Easy and classic numbers overlap: 111 is both easy chapter 11, drill 1 and classic level 1,
  // chapter 1, drill 1. The delta moves the easy ones away.
  return drill instanceof EasyDrill ? drill.number + AppConfig[AppId.ZAV].easyModeDrillNumberDelta : drill.number;
}
