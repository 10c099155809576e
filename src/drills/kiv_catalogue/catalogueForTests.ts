/*
 * Gives the catalogue tests short ways to request drills and to read their configurations. Drills
 * are named by text or number, turned into drill objects and passed to the catalogues. The two
 * complete lists are built when the module loads and are then shared by the tests that import
 * them, while the request functions ask anew at each call.
 */
import { AppId } from "../../core/AppId";
import type { KIVDrillType } from "../../core/KIVDrillType";
import { ArcadeDrill } from "../ArcadeDrill";
import { ClassicModeDrill } from "../ClassicModeDrill";
import { arcadeDrills, classicDrills } from "../drillTable";
import type { DrillConfig } from "../rhythm/DrillConfig";
import type { DrillRhythmElement } from "../rhythm/DrillRhythmElement";
import { KivArcadeDrillConfigs } from "./KivArcadeDrillConfigs";
import { KivClassicDrillConfigs } from "./KivClassicDrillConfigs";

/** By a name like "1.3.4". */
export function classicDrill(name: string): ClassicModeDrill {
  // Expects three numbers with dots between them and does not check them.
  const [level, chapter, drill] = name.split(".").map(Number);
  return new ClassicModeDrill(AppId.KIV, level!, chapter!, drill!);
}

/**
 * The exclamation mark only quiets the type checker: for an unknown level the result is still
 * null.
 */
export const classicConfig = (name: string) => KivClassicDrillConfigs.getDrillConfig(classicDrill(name))!;

export const arcadeConfig = (number: number) =>
  KivArcadeDrillConfigs.getDrillConfig(new ArcadeDrill(AppId.KIV, number))!;

/**
 * The table is nested by level, chapter and drill, and flattening keeps that order.
 */
export const allClassicDrills = classicDrills[AppId.KIV].flatMap((chapters, level) =>
  chapters.flatMap((drills, chapter) =>
    drills.map(({ type }, drill) => {
      // Positions in the table count from 0 and names from 1, so the first drill of all is 1.1.1.
      const name = `${level + 1}.${chapter + 1}.${drill + 1}`;
      return { name, type: type as KIVDrillType, config: classicConfig(name) };
    }),
  ),
);

export const allArcadeDrills = arcadeDrills[AppId.KIV].map((type, index) => ({
  name: `arcade ${index + 1}`,
  type: type as KIVDrillType,
  config: arcadeConfig(index + 1),
}));

/**
 * A configuration without time signatures gives an empty list.
 */
export const metersOf = (config: DrillConfig): string[] =>
  config.timeSignatures?.map(({ timeSignature }) => timeSignature.toString()) ?? [];

/** The elements of all time signatures of a drill. */
export const elementsOf = (config: DrillConfig): DrillRhythmElement[] =>
  [...(config.rhythmElements?.values() ?? [])].flat();

/** The bars with the number aimed at, and the notes: "1-2 (1)" and "3-7". */
export function limitsOf(config: DrillConfig): [bars: string, notes: string] {
  const bars = `${config.minNumberOfBarsPerQuestion}-${config.maxNumberOfBarsPerQuestion}`;
  return [`${bars} (${config.aimedNumberOfBarsPerQuestion})`, `${config.minNumberOfNotes}-${config.maxNumberOfNotes}`];
}
