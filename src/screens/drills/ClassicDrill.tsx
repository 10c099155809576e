import { useMemo } from "react";
import { useParams } from "react-router";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { ContextMenuConfiguration, MenuAction } from "../../core/menuActions";
import { type ClassicPlace, isAValidDrill } from "../../drills/classicNumbering";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { NoSuchPage } from "../NoSuchPage";
import { listClassicWizardIds } from "../tutorials/getWizardForDrill";
import { setWizardsAsDisplayed } from "../tutorials/WizardDefinition";
import { Drill } from "./Drill";

/** Plays the drill of the classic levels that the address names. */
export function ClassicDrill({ app }: { app: AppId }) {
  const parameters = useParams();
  const level = Number(parameters["level"]);
  const chapter = Number(parameters["chapter"]);
  const drill = Number(parameters["drill"]);
  const exists = isAValidDrill(app, level, chapter, drill);
  const menu = useMemo(
    () => (exists ? buildMenu(app, { level, chapter, drill }) : undefined),
    [exists, app, level, chapter, drill],
  );
  useAppRoute(menu);
  if (!exists) return <NoSuchPage />;
  return <Drill app={app} type={DrillMode.Classic} level={level} chapter={chapter} drill={drill} />;
}

function buildMenu(app: AppId, place: ClassicPlace): ContextMenuConfiguration {
  const menu = ContextMenuConfiguration.default();
  const wizardIds = listClassicWizardIds(app, place);
  if (wizardIds.length > 0) {
    // Due again, they take the place of the drill at once.
    const callback = () => setWizardsAsDisplayed(app, wizardIds, false);
    menu[MenuAction.Tutorial] = { visible: true, callback };
  }
  // The drill that is played answers this action.
  if (app === AppId.KIV) menu[MenuAction.ChangeTempo] = {};
  return menu;
}
