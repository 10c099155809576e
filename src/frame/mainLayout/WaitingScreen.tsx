import { useAppRoute } from "../navigation/useAppRoute";
import { Spinner } from "../Spinner";

/** Shown until a screen's script and texts are there. It reports where the user is, who may go on before they come. */
export function WaitingScreen() {
  useAppRoute();
  return <Spinner style={{ height: "100%" }} />;
}
