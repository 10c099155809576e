import { useParams } from "react-router";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { ContextMenuConfiguration, MenuAction } from "../../core/menuActions";
import { ClassicModeDrill } from "../../drills/ClassicModeDrill";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { Drill } from "./Drill";
import { NoSuchDrill } from "./NoSuchDrill";

/** The drill that is played answers the action. */
const menuWithTempo = { ...ContextMenuConfiguration.default(), [MenuAction.ChangeTempo]: { visible: true } };

/** Plays the drill of the classic levels that the address names. */
export function ClassicDrill({ app }: { app: AppId }) {
  useAppRoute(app === AppId.KIV ? menuWithTempo : undefined);
  const parameters = useParams();
  const level = Number(parameters["level"]);
  const chapter = Number(parameters["chapter"]);
  const drill = Number(parameters["drill"]);
  if (!ClassicModeDrill.isAValidDrill(app, level, chapter, drill)) return <NoSuchDrill />;
  return <Drill app={app} type={DrillMode.Classic} level={level} chapter={chapter} drill={drill} />;
}
