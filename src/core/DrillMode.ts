export enum DrillMode {
  Classic = 1,
  Easy = 2,
  Arcade = 5,
  QuickCustomDrill = 8,
  CustomProgramDrill = 9,
}

export function isCustomDrillMode(mode: DrillMode): boolean {
  return mode === DrillMode.QuickCustomDrill || mode === DrillMode.CustomProgramDrill;
}
