import Collapse from "@mui/material/Collapse";
import { useState } from "react";
import { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import { getUID } from "../../../core/utils/uids";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { QuickCustomDrillsHelper } from "../../../drills/custom/QuickCustomDrillsHelper";
import { reportStorageFailure } from "../../../drills/custom/reportStorageFailure";
import { useTexts } from "../../useTexts";
import { SnackBar } from "./SnackBar";

/** Offers to keep the rhythms just played as a drill of the user's own. */
export function CarbonCopyInvitation({ drill }: { drill: CustomDrill }) {
  const { getString } = useTexts(AppId.KIV);
  const [isOpen, setIsOpen] = useState(true);

  const create = async () => {
    setIsOpen(false);
    try {
      await QuickCustomDrillsHelper.save(AppId.KIV, drill, getUID());
      displaySimpleSnack(getString("custom_drill_created_with_success", "custom_drills"));
    } catch (thrownError) {
      setIsOpen(true);
      reportStorageFailure(AppId.KIV, thrownError);
    }
  };
  return (
    <Collapse in={isOpen} appear>
      <SnackBar
        text={getString("carbon_copy_custom_drill_invite", "custom_drills")}
        action={getString("dialog_create", "custom_training")}
        // Still there while it closes, but deaf: two clicks must not make two drills.
        onAction={isOpen ? () => void create() : undefined}
      />
    </Collapse>
  );
}
