import type { AppId } from "../../core/AppId";
import type { CustomDrill } from "./CustomDrill";

/** A drill of a training program. */
export interface CustomProgramDrill {
  readonly uid: string;
  getCustomDrill(app: AppId): CustomDrill;
}
