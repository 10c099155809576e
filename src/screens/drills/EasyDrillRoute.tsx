import { useParams } from "react-router";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { isAValidDrill } from "../../drills/easyNumbering";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { NoSuchPage } from "../NoSuchPage";
import { Drill } from "./Drill";

/** Plays the drill of Zavelin's easy mode that the address names. */
export function EasyDrillRoute() {
  useAppRoute();
  const parameters = useParams();
  const chapter = Number(parameters["chapter"]);
  const drill = Number(parameters["drill"]);
  if (!isAValidDrill(chapter, drill)) return <NoSuchPage />;
  return <Drill app={AppId.ZAV} type={DrillMode.Easy} chapter={chapter} drill={drill} />;
}
