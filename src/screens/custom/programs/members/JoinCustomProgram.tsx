import { useState } from "react";
import { APIStatus } from "../../../../../protocol/APIStatus";
import { normalizeShareCode } from "../../../../../protocol/shareCode";
import { APIClient } from "../../../../account/api/APIClient";
import { syncAfterChange } from "../../../../account/sync/syncAfterChange";
import { App } from "../../../../app/App";
import type { AppId } from "../../../../core/AppId";
import { hasSharedServer } from "../../../../core/build";
import { DataStore } from "../../../../core/stores/DataStore";
import { getFullSyncTypeForApp } from "../../../../core/SyncType";
import { useInfoDialog } from "../../../../frame/dialogs/useInfoDialog";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../../frame/useTexts";
import { findProgramByCode, markAsOutdated } from "../../../../training/programs/joinedPrograms";
import { CustomTrainingBackdrop } from "../../CustomTrainingBackdrop";
import { getCustomTrainingPath } from "../../../../frame/navigation/getCustomTrainingPath";
import { getProgramPath } from "../../../../frame/navigation/programPaths";
import { getCustomProgramHelper } from "../../../../training/programs/customProgramHelpers";
import { useErrorDialog } from "../useErrorDialog";
import { useProgramSync } from "../useProgramSync";
import { useWaiting } from "../useWaiting";
import { CodeCard } from "./CodeCard";

/** Takes the code of somebody's program, and leads into that program. */
export function JoinCustomProgram({ app }: { app: AppId }) {
  useAppRoute();
  useProgramSync(app);
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const [code, setCode] = useState("");
  const { veil, isWaiting, waitFor } = useWaiting();
  const tellOfError = useErrorDialog(app);
  const notFound = [
    getString("custom_program_not_found", "custom_training"),
    getString("custom_program_codes_of_app", "custom_training"),
  ];
  // Whoever has the code may have made the program on another computer.
  if (!hasSharedServer) notFound.push(getString("custom_program_codes_of_own_server", "custom_training"));
  const refusals: Partial<Record<APIStatus, () => void>> = {
    [APIStatus.DataNotFound]: useInfoDialog(
      getString("custom_program_not_found_title", "custom_training"),
      notFound.join("\n\n"),
    ),
    [APIStatus.Restricted]: useErrorDialog(app, getString("custom_program_join_too_many_tries", "custom_training")),
    [APIStatus.ErrorWritingData]: useErrorDialog(app, getString("custom_program_join_full", "custom_training")),
  };

  const fetchAndOpen = () => {
    const helper = getCustomProgramHelper(app);
    markAsOutdated(helper, code);
    const sync = syncAfterChange(App.getAPIHelper(), getFullSyncTypeForApp(app));
    waitFor(getString("syncing_data_please_wait", "dialogs"), sync, (hasSynced) => {
      if (!hasSynced) return tellOfError();
      const program = findProgramByCode(helper, code);
      navigate(program ? getProgramPath(app, program.uid) : getCustomTrainingPath(app), { replace: true });
    });
  };
  const join = () => {
    if (isWaiting || normalizeShareCode(code) === "") return;
    const request = APIClient.joinCustomProgram(code, { user: DataStore.getState().user, app });
    waitFor(getString("joining_custom_program", "custom_training"), request, (answer) => {
      const status = answer?.status ?? APIStatus.Error;
      if (status === APIStatus.Success || status === APIStatus.Duplicate) fetchAndOpen();
      else (refusals[status] ?? tellOfError)();
    });
  };

  const title = getString("custom_program_dialog_join_title", "custom_training");
  return (
    <CustomTrainingBackdrop app={app} title={title}>
      <CodeCard
        title={title}
        text={getString("custom_program_dialog_join_desc", "custom_training")}
        buttonLabel={getString("dialog_join", "custom_training")}
        disabled={isWaiting}
        onClick={join}
      >
        <input
          id="code"
          className="FullScreenDialog__JoinCode"
          aria-label={getString("custom_program_share_code", "custom_training")}
          placeholder={getString("custom_program_dialog_join_hint", "custom_training")}
          autoFocus
          autoComplete="off"
          spellCheck={false}
          readOnly={isWaiting}
          value={code}
          onChange={(event) => setCode(event.target.value)}
          onKeyDown={({ key, repeat, nativeEvent }) => key === "Enter" && !repeat && !nativeEvent.isComposing && join()}
        />
      </CodeCard>
      {veil}
    </CustomTrainingBackdrop>
  );
}
