import { useEffect, useState } from "react";
import { useStore } from "zustand";
import { AppHelper } from "../../app/AppHelper";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { TransientStore } from "../../core/stores/TransientStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { getZAVDrillConfig } from "../../drills/zav/getZAVDrillConfig";
import type { ZAVDrillConfigs } from "../../drills/zav/ZAVDrillConfig";
import type { ZAVDrillRules } from "../../drills/zav/ZAVDrillRules";
import { ZAVDrillRun } from "../../drills/zav/ZAVDrillRun";
import type { ZAVDrillState } from "../../drills/zav/ZAVDrillState";
import type { ZAVDrillType } from "../../drills/ZAVDrillType";
import { Alteration } from "../../music/pitch/Alteration";
import { useDrillKey } from "../../frame/drill/DrillKey";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import { useForceUpdate } from "../../frame/useForceUpdate";

/** What the screen of a drill type works with. */
export interface PlayedDrill<Run extends ZAVDrillRun = ZAVDrillRun> {
  readonly run: Run;
  readonly theme: ThemeMode;
  /** For the answers: that of the header, far enough from the page's to read the smallest figure of a chord symbol. */
  readonly actionBarColor: string;
  readonly accentColor: string;
}

/** Plays a drill by the rules of its type. The run lives as long as the screen, and redraws it whenever it has changed. */
export function useZAVDrill<Type extends ZAVDrillType, State extends ZAVDrillState>(
  type: Type,
  props: DrillContentProps,
  rules: ZAVDrillRules<ZAVDrillConfigs[Type], State>,
): PlayedDrill<ZAVDrillRun<ZAVDrillConfigs[Type], State>> {
  const updateUI = useForceUpdate();
  const navigate = useAppNavigate();
  const theme = useStore(TransientStore, (state) => state.theme);
  const [run] = useState(
    () => new ZAVDrillRun(props, getZAVDrillConfig(type, props), rules, { updateUI, leave: () => navigate(-1) }),
  );

  useEffect(() => {
    run.open();
    return () => run.close();
  }, [run]);
  useEffect(() => run.setProps(props), [run, props]);

  useDrillKey({ key: "r" }, () => run.replay());
  useDrillKey({ key: "Backspace" }, () => run.eraseNote(), true);
  useDrillKey({ key: "p" }, () => run.pause());
  // Taken also when there is nothing to do, so that an eager finger does not press what has just appeared.
  const goOn = () => run.next() || run.enterAlteration(Alteration.Natural) || true;
  useDrillKey({ key: " " }, goOn);
  useDrillKey({ key: "Enter" }, goOn);

  const actionBarColor = AppHelper.getDrillActionBarColor(props, theme);
  return {
    run,
    theme,
    actionBarColor: `oklch(from ${actionBarColor} ${theme === ThemeMode.Dark ? "max(l, 0.68)" : "min(l, 0.6)"} c h)`,
    accentColor: AppHelper.getDrillAccentColor(props, theme),
  };
}
