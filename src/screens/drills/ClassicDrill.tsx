import type { AppId } from "../../core/AppId";

/** Shows the drill of the classic levels that the address names. */
export function ClassicDrill({ app }: { app: AppId }) {
  return <div>{app}</div>;
}
