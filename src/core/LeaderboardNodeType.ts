/** The modes that have leaderboards, as the backend numbers them. */
export enum LeaderboardNodeType {
  ClassicMode = 1,
  EasyMode = 2,
  ArcadeMode = 5,
}
