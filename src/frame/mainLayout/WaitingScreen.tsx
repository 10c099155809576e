import { useAppRoute } from "../navigation/useAppRoute";
import { Spinner } from "../Spinner";

/** Stands in for a screen that is on its way. Like any other it reports where the user is, who may move on from here. */
export function WaitingScreen() {
  useAppRoute();
  return <Spinner style={{ height: "100%" }} />;
}
