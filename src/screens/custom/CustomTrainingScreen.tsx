import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { CustomTrainingHome } from "./CustomTrainingHome";
import { CustomTrainingWelcome } from "./CustomTrainingWelcome";

export function CustomTrainingScreen({ app }: { app: AppId }) {
  const hasDrills = useStore(getAppDataStore(app), (state) => state.customDrills !== "");
  return hasDrills ? <CustomTrainingHome app={app} /> : <CustomTrainingWelcome app={app} />;
}
