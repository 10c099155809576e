import { useEffect, useState } from "react";
import { useParams } from "react-router";
import { isRefusedByServer } from "../../../../account/sync/programs/syncContent";
import { syncAfterChange } from "../../../../account/sync/syncAfterChange";
import { App } from "../../../../app/App";
import type { AppId } from "../../../../core/AppId";
import { hasSharedServer } from "../../../../core/build";
import { getFullSyncTypeForApp } from "../../../../core/SyncType";
import type { CustomProgram } from "../../../../drills/custom/CustomProgram";
import { useAppRoute } from "../../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../../frame/useTexts";
import { CustomTrainingBackdrop } from "../../CustomTrainingBackdrop";
import { useProgramPlace } from "../useProgramPlace";
import { WaitingScreen } from "../WaitingScreen";
import { CodeCard } from "./CodeCard";
import { getInvitationLink } from "./getInvitationLink";

/** Shows the code by which others join a program, and writes them an invitation. */
export function ShareCustomProgram({ app }: { app: AppId }) {
  useAppRoute();
  const { getString, formatString } = useTexts(app);
  const program = useProgramPlace(app, useParams())?.program;
  if (!program) return null;
  const title = getString("custom_program_share_screen_title", "custom_training");
  const appName = getString("app_name", "general");
  const texts = [formatString("custom_program_share_screen_text", "custom_training", { app: appName })];
  if (!hasSharedServer) texts.push(getString("custom_program_codes_of_own_server", "custom_training"));
  return (
    <CustomTrainingBackdrop app={app} title={title}>
      {program.shareUID ? (
        <CodeCard
          title={title}
          text={texts.join("\n\n")}
          buttonLabel={getString("custom_program_share_screen_button", "custom_training")}
          onClick={() => window.open(getInvitationLink(app, program), "_blank", "noopener")}
        >
          {/* A field, so that the code can be selected and copied with the keys alone. */}
          <input
            className="FullScreenDialog__ShareCode"
            aria-label={getString("custom_program_share_code", "custom_training")}
            readOnly
            value={program.shareUID}
            onClick={(event) => event.currentTarget.select()}
          />
        </CodeCard>
      ) : (
        <WithoutCode key={program.uid} app={app} program={program} title={title} />
      )}
    </CustomTrainingBackdrop>
  );
}

/** The code comes with the program's first sync. If this is still shown when a sync has ended, none has come. */
function WithoutCode({ app, program, title }: { app: AppId; program: CustomProgram; title: string }) {
  const { getString, formatString } = useTexts(app);
  const [isSyncing, setIsSyncing] = useState(true);
  useEffect(() => {
    if (isSyncing) void syncAfterChange(App.getAPIHelper(), getFullSyncTypeForApp(app)).then(() => setIsSyncing(false));
  }, [app, isSyncing]);
  if (isSyncing) return <WaitingScreen text={getString("syncing_data_please_wait", "dialogs")} />;
  return (
    <CodeCard
      title={title}
      text={
        isRefusedByServer(program)
          ? formatString("custom_program_refused", "custom_training", { title: program.name })
          : getString("custom_program_share_no_code", "custom_training")
      }
      buttonLabel={getString("dialog_retry", "dialogs")}
      onClick={() => setIsSyncing(true)}
    />
  );
}
