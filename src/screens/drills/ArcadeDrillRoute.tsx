import { useParams } from "react-router";
import type { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { ArcadeDrill } from "../../drills/ArcadeDrill";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { NoSuchPage } from "../NoSuchPage";
import { Drill } from "./Drill";

/** Plays the arcade drill that the address names. */
export function ArcadeDrillRoute({ app }: { app: AppId }) {
  useAppRoute();
  const drill = Number(useParams()["drill"]);
  if (!ArcadeDrill.isAValidArcadeDrill(app, drill)) return <NoSuchPage />;
  return <Drill app={app} type={DrillMode.Arcade} drill={drill} />;
}
