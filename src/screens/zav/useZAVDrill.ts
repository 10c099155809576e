import type { DrillContentProps } from "../../drills/DrillProps";
import { getZAVDrillConfig } from "../../drills/zav/configs/getZAVDrillConfig";
import type { ZAVDrillConfigs } from "../../drills/zav/ZAVDrillConfig";
import type { ZAVDrillRules } from "../../drills/zav/ZAVDrillRules";
import { ZAVDrillRun } from "../../drills/zav/ZAVDrillRun";
import type { ZAVDrillState } from "../../drills/zav/ZAVDrillState";
import type { ZAVDrillType } from "../../drills/ZAVDrillType";
import { Alteration } from "../../music/pitch/Alteration";
import { useScreenKey } from "../../frame/keyboard/ScreenKey";
import { useDrillRun, type PlayedDrill } from "../../frame/drill/useDrillRun";

/** Plays a drill by the rules of its type, with the keys that all types share. */
export function useZAVDrill<Type extends ZAVDrillType, State extends ZAVDrillState>(
  type: Type,
  props: DrillContentProps,
  rules: ZAVDrillRules<ZAVDrillConfigs[Type], State>,
): PlayedDrill<ZAVDrillRun<ZAVDrillConfigs[Type], State>> {
  const drill = useDrillRun(props, (screen) => new ZAVDrillRun(props, getZAVDrillConfig(type, props), rules, screen));
  const { run } = drill;

  useScreenKey({ key: "r" }, () => run.replay());
  useScreenKey({ key: "Backspace" }, () => run.eraseNote(), true);
  useScreenKey({ key: "p" }, () => run.pause());
  // Taken also when there is nothing to do, so that an eager finger does not press what has just appeared.
  const goOn = () => run.next() || run.enterAlteration(Alteration.Natural) || true;
  useScreenKey({ key: " " }, goOn);
  useScreenKey({ key: "Enter" }, goOn);

  return drill;
}
