import { AppId } from "../../core/AppId";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import { getDrillDrawableId } from "../../drills/yosk/readingSubjects";
import { DrillTypeIcon, type DrillTypeIconId } from "../../frame/icons/DrillTypeIcon";

/** Reading drills are all of one type, and are told apart by their clefs and keys. */
export function CustomDrillIcon({ drill }: { drill: CustomDrill }) {
  return (
    <DrillTypeIcon type={(drill.app === AppId.YOSK ? getDrillDrawableId(drill) : drill.type) as DrillTypeIconId} />
  );
}
