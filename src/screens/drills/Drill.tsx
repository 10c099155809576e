import { memo, useMemo } from "react";
import { useLocation } from "react-router";
import { useStore } from "zustand";
import { getDrillActionBarColor } from "../../app/drillColors";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { TransientStore } from "../../core/stores/TransientStore";
import type { DrillContentProps, DrillProps } from "../../drills/DrillProps";
import { getDrill } from "../../drills/getDrill";
import { ContentLayout } from "../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../frame/ContentLayoutTheme";
import { ReloadScreenButton } from "../../frame/header/ReloadScreenButton";
import { useTexts } from "../../frame/useTexts";
import { YoskConfigurationGate } from "../tutorials/configuration/YoskConfigurationGate";
import { getWizardForDrill } from "../tutorials/getWizardForDrill";
import { WizardGate } from "../tutorials/WizardGate";
import "./Drill.css";
import { drillContents } from "./drillContents";
import { SaveDrillButton } from "./SaveDrillButton";

/** The page around every drill, whatever its app and mode. Fails for a built-in drill that does not exist. */
export const Drill = memo(function Drill(props: DrillProps) {
  const { app } = props;
  const texts = useTexts();
  const { getString } = texts;
  const theme = useStore(TransientStore, (state) => state.theme);
  const drillProps = useMemo<DrillContentProps>(() => ({ ...props, drillType: getDrill(props).type }), [props]);
  const Content = drillContents[app];
  // Every restart is a new entry in the history. Entries that the router has not made itself all have the same key.
  const { pathname, key } = useLocation();
  const runKey = `${pathname} ${key}`;

  const canBeSaved = props.type === DrillMode.QuickCustomDrill && props.isUnsavedQuickCustomDrill;
  const save = canBeSaved ? props.saveQuickCustomDrill : undefined;
  const header = {
    app,
    title: getTitle(props, texts),
    // All drills of Yoskel are of one type.
    subtitle: app !== AppId.YOSK && getString(`drill_type_${drillProps.drillType}`, "drill_types", app),
    color: getDrillActionBarColor(props, theme),
    collapsed: true,
    theme,
    refreshIcon: <ReloadScreenButton tooltip={getString("restart_drill", "web", app)} />,
    additionalIcons: save && <SaveDrillButton app={app} save={save} />,
  };
  const content = (
    <WizardGate key={pathname} app={app} getDueWizard={(displayed) => getWizardForDrill(displayed, drillProps)}>
      <Content key={runKey} drillProps={drillProps} />
    </WizardGate>
  );
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.NoCard} flexibleHeaderProps={header}>
      <div className="Drill">
        {app === AppId.YOSK ? <YoskConfigurationGate>{content}</YoskConfigurationGate> : content}
      </div>
    </ContentLayout>
  );
});

function getTitle(props: DrillProps, { getString, formatString }: ReturnType<typeof useTexts>): string {
  const drillNumber = (...numbers: readonly number[]) =>
    formatString("drill_number", "general", { number: numbers.join(".") }, props.app);
  switch (props.type) {
    case DrillMode.Classic:
      return drillNumber(props.level, props.chapter, props.drill);
    case DrillMode.Easy:
      return drillNumber(props.chapter, props.drill);
    case DrillMode.Arcade:
      return formatString("arcade_drill_number", "general", { number: props.drill }, props.app);
    case DrillMode.CustomProgramDrill: {
      const { customProgram: program, customProgramChapter: chapter, customProgramDrill: drill } = props;
      return chapter
        ? drillNumber(program.getChapterNumber(chapter.uid), chapter.getDrillNumber(drill.uid))
        : drillNumber(program.getDrillNumber(drill.uid));
    }
    case DrillMode.QuickCustomDrill:
      return getString("title_customdrill", "titles", props.app);
  }
}
