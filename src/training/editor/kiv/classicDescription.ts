import { AppId } from "../../../core/AppId";
import { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { CustomDrillTextMode } from "../../../drills/custom/CustomDrillTextMode";
import { getKivDrillText } from "../../../drills/kiv_catalogue/getKivDrillText";
import { KivClassicDrillConfigs } from "../../../drills/kiv_catalogue/KivClassicDrillConfigs";
import { kivDrillTextNumbers } from "../../../drills/kiv_catalogue/kivDrillTextNumbers";
import type { DrillConfig } from "../../../drills/rhythm/DrillConfig";

/** Gives the drill the text of the classic drill that it is a copy of. */
export function copyClassicDescription(drill: CustomDrill, { level, chapter, drill: number }: ClassicModeDrill): void {
  drill.setProperty("description", CustomDrillTextMode.Custom);
  drill.setCustomDescription(getKivDrillText(level, chapter, number));
}

/**
 * To be called after every change of the meters and the figures. The text of a classic drill tells of those that it has,
 * so with others the drill describes itself. What the user has written stays.
 */
export function dropOutdatedClassicDescription(drill: CustomDrill): void {
  if (drill.getProperty("description", CustomDrillTextMode.None) !== CustomDrillTextMode.Custom) return;
  const models = findDrillsWithText(drill.getCustomDescription());
  const rhythms = listRhythms(drill.getDrillConfig());
  const isAsIn = (model: ClassicModeDrill) => listRhythms(KivClassicDrillConfigs.getDrillConfig(model)!) === rhythms;
  if (models.length === 0 || models.some(isAsIn)) return;
  drill.setProperty("description", CustomDrillTextMode.Automatic);
  drill.setCustomDescription("");
}

function findDrillsWithText(text: string): ClassicModeDrill[] {
  const drills = kivDrillTextNumbers.flatMap((chapters, level) =>
    chapters.flatMap((numbers, chapter) =>
      numbers.map((_, index) => new ClassicModeDrill(AppId.KIV, level + 1, chapter + 1, index + 1)),
    ),
  );
  return drills.filter(({ level, chapter, drill }) => getKivDrillText(level, chapter, drill) === text);
}

/** Each meter with its figures, whatever their order and however often they come up. */
function listRhythms(config: DrillConfig): string {
  const meters = (config.timeSignatures ?? []).map(({ timeSignature }) => {
    const figures = (config.getRhythmElements(timeSignature) ?? []).map(({ rhythmElement }) =>
      JSON.stringify(rhythmElement),
    );
    return [timeSignature.toString(), ...figures.toSorted()].join();
  });
  return meters.toSorted().join("\n");
}
