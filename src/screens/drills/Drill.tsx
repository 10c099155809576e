import type { DrillProps } from "../../drills/DrillProps";

/** The page around every drill, whatever its app and mode. */
export function Drill(props: DrillProps) {
  return <div>{props.app}</div>;
}
