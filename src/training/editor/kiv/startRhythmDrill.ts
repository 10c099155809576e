import { AppId } from "../../../core/AppId";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import type { ClassicPlace } from "../../../drills/classicNumbering";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { CustomDrillTextMode } from "../../../drills/custom/CustomDrillTextMode";
import { getLastCustomDrill } from "../../../drills/custom/lastCustomDrill";
import { KivClassicDrillConfigs } from "../../../drills/kiv_catalogue/KivClassicDrillConfigs";
import { copyClassicDescription } from "./classicDescription";

const app = AppId.KIV;

export const kivDrillTypes = Object.values(KIVDrillType).filter((type) => typeof type === "number");

/** The drill that the editor goes on with. One that is being made stays as long as its type does, unless there is a model. */
export function startRhythmDrill(type: KIVDrillType, model?: ClassicPlace, current?: CustomDrill): CustomDrill {
  if (model) return copyClassicDrill(model);
  return current?.type === type ? current : getLastCustomDrill(app, type);
}

function copyClassicDrill({ level, chapter, drill }: ClassicPlace): CustomDrill {
  const classicDrill = new ClassicModeDrill(app, level, chapter, drill);
  const copy = getLastCustomDrill(app, classicDrill.type);
  copy.setDrillConfig(KivClassicDrillConfigs.getDrillConfig(classicDrill)!);
  copy.setProperty("name", CustomDrillTextMode.Automatic);
  copyClassicDescription(copy, classicDrill);
  return copy;
}
