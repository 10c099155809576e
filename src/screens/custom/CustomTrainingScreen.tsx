import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { getActuallyDisplayedCustomProgramUIDs } from "../../training/programs/displayedPrograms";
import { CustomTrainingHome } from "./CustomTrainingHome";
import { CustomTrainingWelcome } from "./CustomTrainingWelcome";
import { useCustomPrograms } from "./programs/useCustomPrograms";

export function CustomTrainingScreen({ app }: { app: AppId }) {
  const user = useStore(DataStore, (state) => state.user);
  const hasQuickDrills = useStore(getAppDataStore(app), (state) => state.customDrills !== "");
  const uids = getActuallyDisplayedCustomProgramUIDs(useCustomPrograms(app), user);
  // The card of the quick custom drills is always among them.
  if (uids.length <= 1 && !hasQuickDrills) return <CustomTrainingWelcome app={app} />;
  return <CustomTrainingHome app={app} uids={uids} hasQuickDrills={hasQuickDrills} />;
}
