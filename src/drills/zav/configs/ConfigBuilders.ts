import type { ZAVDrillType } from "../../ZAVDrillType";
import type { ArcadeDrill } from "../../ArcadeDrill";
import type { ClassicModeDrill } from "../../ClassicModeDrill";
import type { CustomDrill } from "../../custom/CustomDrill";
import type { EasyDrill } from "../../EasyDrill";
import type { ZAVDrillConfig, ZAVDrillConfigs } from "../ZAVDrillConfig";

/** The settings that a drill type adds, and the number of its drill's questions if that is not the usual one. */
export type TypeConfig<Type extends ZAVDrillType> = Omit<ZAVDrillConfigs[Type], keyof ZAVDrillConfig> & {
  readonly totalNumberOfQuestions?: number;
};

/** The modes in which there are drills of a type. */
export interface ConfigBuilders<Type extends ZAVDrillType> {
  readonly classic: (drill: ClassicModeDrill) => TypeConfig<Type>;
  readonly easy?: (drill: EasyDrill) => TypeConfig<Type>;
  readonly arcade?: (drill: ArcadeDrill) => TypeConfig<Type>;
  readonly custom: (drill: CustomDrill) => TypeConfig<Type>;
}

interface DrillRow {
  readonly drills: readonly number[];
}

/** Finds what a table says of a drill. */
export function findRow<Row extends DrillRow>(table: readonly Row[], drillNumber: number): Row {
  const row = table.find(({ drills }) => drills.includes(drillNumber));
  if (!row) throw new Error(`No configuration for drill ${drillNumber}`);
  return row;
}
