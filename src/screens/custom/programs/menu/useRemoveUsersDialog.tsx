/*
 * Loads a program's members together with their scores, shows them as a list of checkboxes and
 * asks the server to remove the ticked ones. The returned function starts the requests, `choose`
 * shows the dialog once both have been answered, and `remove` sends the choice. Both trips to the
 * server run through the caller's `waitFor`, and each failure ends in an error dialog. The caller
 * hears of a removal after the server has confirmed it.
 */
import Checkbox from "@mui/material/Checkbox";
import DialogContentText from "@mui/material/DialogContentText";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormGroup from "@mui/material/FormGroup";
import i18next from "i18next";
import { APIStatus } from "../../../../../protocol/APIStatus";
import type { MemberResult, ProgramMember } from "../../../../../protocol/backendRecords";
import { APIClient } from "../../../../account/api/APIClient";
import type { AppId } from "../../../../core/AppId";
import { displaySimpleSnack } from "../../../../core/snacks";
import { DataStore } from "../../../../core/stores/DataStore";
import { formatGrouped } from "../../../../core/texts/formatNumbers";
import { useConfirmDialog } from "../../../../frame/dialogs/useConfirmDialog";
import { useTexts } from "../../../../frame/useTexts";
import { useErrorDialog } from "../useErrorDialog";
import type { Waiting } from "../useWaiting";

interface Removal {
  readonly app: AppId;
  readonly programUid: string;
  /** Is ticked from the beginning. */
  readonly memberUid?: number;
  /**
   * Comes from the menu, so its veil covers these requests too and its other actions are held back
   * meanwhile.
   */
  readonly waitFor: Waiting["waitFor"];
  readonly onRemoved?: (userUids: readonly number[]) => void;
}

/** Fetches the members of a program, lets its creator tick some, and removes those. */
export function useRemoveUsersDialog({ app, programUid, memberUid, waitFor, onRemoved }: Removal): () => void {
  const { getString } = useTexts(app);
  const confirm = useConfirmDialog(app);
  const tellOfError = useErrorDialog(app);
  const tellOfNoUser = useErrorDialog(app, getString("no_user_found", "custom_training"));

  const choose = async (members: readonly ProgramMember[], results: readonly MemberResult[]) => {
    // The checkboxes keep their own state, and this set follows them through `onChange`; changing
    // it draws nothing anew. It starts with the shown member, but only if they are still in the
    // list.
    const ticked = new Set(members.map(({ userUID }) => userUID).filter((uid) => uid === memberUid));
    const scoreLabel = getString("score_text_only", "general");
    // By their scores the creator tells two of the same name apart.
    const scores = new Map(results.map(({ userUID, score }) => [userUID, `${scoreLabel} ${formatGrouped(score)}`]));
    const isConfirmed = await confirm({
      title: getString("menu_remove_user", "custom_training"),
      confirmLabel: getString("dialog_remove", "custom_training"),
      content: (
        <>
          <DialogContentText id="alert-dialog-description" gutterBottom>
            {getString("remove_user_select", "custom_training")}
          </DialogContentText>
          <FormGroup>
            {sortByName(members).map(({ userUID, userName }) => (
              <FormControlLabel
                key={userUID}
                label={
                  <>
                    <bdi>{userName}</bdi> <small>{scores.get(userUID)}</small>
                  </>
                }
                control={
                  <Checkbox
                    defaultChecked={ticked.has(userUID)}
                    // In a long list it would be out of sight.
                    autoFocus={ticked.has(userUID)}
                    onChange={(_, isOn) => (isOn ? ticked.add(userUID) : ticked.delete(userUID))}
                  />
                }
              />
            ))}
          </FormGroup>
        </>
      ),
    });
    // Going through the members gives their order and not that of the clicks: with 7, 8 and 9
    // listed, ticking 9 and then 7 sends 7, 9. Confirming with nobody ticked sends nothing.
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
        // A missing answer counts as a failure like any status but success. Then the caller is not
        // told, and keeps the results it shows.
        if (answer?.status !== APIStatus.Success) return tellOfError();
        onRemoved?.(userUids);
        displaySimpleSnack(done);
      },
    );
  };

  return () => {
    // Read at the moment of the choice, so the request goes out for the user who is signed in now.
    const sender = { user: DataStore.getState().user, app };
    const request = Promise.all([
      APIClient.getCustomProgramUsers(programUid, sender),
      APIClient.getCustomProgramScores([programUid], sender),
    ]);
    waitFor(getString("getting_user_list", "custom_training"), request, (answers) => {
      const [members, results] = answers ?? [];
      // The server does not know a program before its first sync, so nobody can have joined it.
      const isUnknown = members?.status === APIStatus.DataNotFound;
      // An empty list and an unknown program get the same message, whatever became of the scores.
      // With members present the scores must have arrived too, because without them two of the
      // same name could not be told apart. If there are no answers at all, both are undefined and
      // the last branch reports the error.
      if (isUnknown || (members?.status === APIStatus.Success && !members.data?.length)) tellOfNoUser();
      else if (members?.status === APIStatus.Success && results?.status === APIStatus.Success) {
        void choose(members.data, results.data);
      } else tellOfError();
    });
  };
}

/** As readers of the window's language look for names. */
function sortByName(members: readonly ProgramMember[]): readonly ProgramMember[] {
  // With `numeric`, "Ben 2" comes before "Ben 10". `toSorted` leaves the server's list as it is
  // and keeps equal names in their given order.
  const { compare } = new Intl.Collator(i18next.language, { numeric: true });
  return members.toSorted((one, other) => compare(one.userName, other.userName));
}
