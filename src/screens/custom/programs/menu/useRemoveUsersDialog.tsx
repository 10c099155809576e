import Checkbox from "@mui/material/Checkbox";
import DialogContentText from "@mui/material/DialogContentText";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormGroup from "@mui/material/FormGroup";
import { APIStatus } from "../../../../../protocol/APIStatus";
import type { ProgramMember } from "../../../../../protocol/backendRecords";
import { APIClient } from "../../../../account/api/APIClient";
import type { AppId } from "../../../../core/AppId";
import { displaySimpleSnack } from "../../../../core/snacks";
import { DataStore } from "../../../../core/stores/DataStore";
import { useConfirmDialog } from "../../../../frame/dialogs/useConfirmDialog";
import { useTexts } from "../../../../frame/useTexts";
import { useErrorDialog } from "../useErrorDialog";
import type { Waiting } from "../useWaiting";

/** Fetches the members of a program, lets its creator tick some, and removes those. */
export function useRemoveUsersDialog(
  app: AppId,
  programUid: string,
  waitFor: Waiting["waitFor"],
  onRemoved?: (userUids: readonly number[]) => void,
): () => void {
  const { getString } = useTexts(app);
  const confirm = useConfirmDialog(app);
  const tellOfError = useErrorDialog(app);
  const tellOfNoUser = useErrorDialog(app, getString("no_user_found", "custom_training"));

  const choose = async (members: readonly ProgramMember[]) => {
    const ticked = new Set<number>();
    const isConfirmed = await confirm({
      title: getString("menu_remove_user", "custom_training"),
      confirmLabel: getString("dialog_remove", "custom_training"),
      content: (
        <>
          <DialogContentText id="alert-dialog-description" gutterBottom>
            {getString("remove_user_select", "custom_training")}
          </DialogContentText>
          <FormGroup>
            {members.map(({ userUID, userName }) => (
              <FormControlLabel
                key={userUID}
                label={<bdi>{userName}</bdi>}
                control={<Checkbox onChange={(_, isOn) => (isOn ? ticked.add(userUID) : ticked.delete(userUID))} />}
              />
            ))}
          </FormGroup>
        </>
      ),
    });
    if (isConfirmed && ticked.size > 0) remove(members.map(({ userUID }) => userUID).filter((uid) => ticked.has(uid)));
  };

  const remove = (userUids: readonly number[]) => {
    const [doing, done] =
      userUids.length === 1
        ? [getString("removing_user", "custom_training"), getString("removing_user_success", "custom_training")]
        : [getString("removing_users", "custom_training"), getString("removing_users_success", "custom_training")];
    waitFor(
      doing,
      APIClient.removeCustomProgramUsers(userUids, programUid, { user: DataStore.getState().user, app }),
      (answer) => {
        if (answer?.status !== APIStatus.Success) return tellOfError();
        onRemoved?.(userUids);
        displaySimpleSnack(done);
      },
    );
  };

  return () => {
    const request = APIClient.getCustomProgramUsers(programUid, { user: DataStore.getState().user, app });
    waitFor(getString("getting_user_list", "custom_training"), request, (answer) => {
      if (answer?.status === APIStatus.Success && answer.data?.length) void choose(answer.data);
      // The server does not know a program before its first sync, so nobody can have joined it.
      else if (answer?.status === APIStatus.Success || answer?.status === APIStatus.DataNotFound) tellOfNoUser();
      else tellOfError();
    });
  };
}
