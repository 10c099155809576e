/** The modes that have leaderboards: the `node0` of each of their boards. */
export enum LeaderboardNodeType {
  ClassicMode = 1,
  EasyMode = 2,
  ArcadeMode = 5,
}
