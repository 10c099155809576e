import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import type { AppDataState } from "../../core/stores/AppDataState";
import { WizardIds } from "../../core/stores/WizardIds";
import type { ClassicPlace } from "../../drills/classicNumbering";
import type { DrillContentProps } from "../../drills/DrillProps";
import type { DrillType } from "../../drills/DrillType";
import { DrillTypeHelper } from "../../drills/DrillTypeHelper";
import { getClassicSubject, ReadingSubject } from "../../drills/yosk/readingSubjects";
import { WizardDefinition } from "./WizardDefinition";

type Displayed = AppDataState["displayOnceItems"];

/** The tutorial that is due before a drill. Drills that users have made have none. */
export function getWizardForDrill(displayOnceItems: Displayed, drill: DrillContentProps): WizardDefinition | undefined {
  const { app } = drill;
  switch (drill.type) {
    case DrillMode.Arcade:
      return WizardDefinition.getDue(displayOnceItems, app, [WizardIds.ARCADE_DRILL]);
    case DrillMode.Easy:
      return getZAVWizard(displayOnceItems, drill.drillType);
    case DrillMode.Classic:
      if (app === AppId.ZAV) return getZAVWizard(displayOnceItems, drill.drillType);
      return WizardDefinition.getDue(displayOnceItems, app, listClassicWizardIds(app, drill));
    default:
      return undefined;
  }
}

/** The tutorials that belong to one classic drill, seen or not. Those of Zavelin belong to types of drills instead. */
export function listClassicWizardIds(app: AppId, { level, chapter, drill }: ClassicPlace): string[] {
  const isAboutKeys = app === AppId.YOSK && getClassicSubject(level, chapter) === ReadingSubject.Keys;
  return [
    ...(isAboutKeys ? [WizardIds.KEY_SIGNATURES] : []),
    WizardIds.getDrillId(level, chapter, drill),
    WizardIds.getNoteIntroductionId(level, chapter, drill),
  ].filter((id) => WizardIds.LIST[app].includes(id));
}

/** A melodic dictation is both spelled and heard, and gets one tutorial after the other. */
function getZAVWizard(displayOnceItems: Displayed, type: DrillType): WizardDefinition | undefined {
  const getDue = (id: string) => WizardDefinition.getDue(displayOnceItems, AppId.ZAV, [id]);
  const spelling = DrillTypeHelper.isASpellingDrill(type) ? getDue(WizardIds.SPELLING_DRILL) : undefined;
  return spelling ?? (DrillTypeHelper.isASoundDrill(type) ? getDue(WizardIds.SOUND_DRILL) : undefined);
}
