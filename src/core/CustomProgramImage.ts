/** The pictures that every custom program can choose from. Any other text names an uploaded one. */
export enum CustomProgramImage {
  Zavelin = "zavelin",
  Kivrel = "kivrel",
  Yoskel = "yoskel",
  Easy = "easy",
  Level1 = "level1",
  Level2 = "level2",
  Level3 = "level3",
  Level4 = "level4",
  CustomDrills = "customdrills",
  Arcade = "arcade",
  Achievements = "achievements",
}
