import { useEffect, useState } from "react";
import { useStore } from "zustand";
import { getDrillAccentColor, getDrillActionBarColor } from "../../app/drillColors";
import { TransientStore } from "../../core/stores/TransientStore";
import { ThemeMode } from "../../core/theme/ThemeMode";
import type { DrillContentProps } from "../../drills/DrillProps";
import type { DrillRun, RunScreen } from "../../drills/run/DrillRun";
import { useAppNavigate } from "../navigation/useAppNavigate";
import { useForceUpdate } from "../useForceUpdate";

/** The run of a drill, and everything else that its screen works with. */
export interface PlayedDrill<Run extends DrillRun> {
  readonly run: Run;
  /** As they are now. The run learns of a change only after the screen was drawn. */
  readonly drillProps: DrillContentProps;
  readonly theme: ThemeMode;
  /** For the answers: that of the header, far enough from the page's to read the smallest figure of a chord symbol. */
  readonly actionBarColor: string;
  readonly accentColor: string;
}

/** Makes a run that lives as long as the screen, and redraws the screen whenever the run has changed. */
export function useDrillRun<Run extends DrillRun>(
  props: DrillContentProps,
  createRun: (screen: RunScreen) => Run,
): PlayedDrill<Run> {
  const updateUI = useForceUpdate();
  const navigate = useAppNavigate();
  const theme = useStore(TransientStore, (state) => state.theme);
  const [run] = useState(() => createRun({ updateUI, leave: () => navigate(-1) }));

  useEffect(() => {
    run.open();
    return () => run.close();
  }, [run]);
  useEffect(() => run.setProps(props), [run, props]);

  const actionBarColor = getDrillActionBarColor(props, theme);
  return {
    run,
    drillProps: props,
    theme,
    actionBarColor: `oklch(from ${actionBarColor} ${theme === ThemeMode.Dark ? "max(l, 0.68)" : "min(l, 0.58)"} c h)`,
    accentColor: getDrillAccentColor(props, theme),
  };
}
