import ButtonBase from "@mui/material/ButtonBase";
import Tooltip from "@mui/material/Tooltip";
import { isBlank } from "../../../protocol/isBlank";
import { AccountHelper } from "../../account/AccountHelper";
import { displaySnack } from "../../core/snacks";
import { User } from "../../core/stores/User";
import { useTexts } from "../../frame/useTexts";
import { PencilIcon } from "./accountIcons";
import { fetchChange, tellOfSyncError } from "./fetchChange";
import { useUserNameDialog } from "./useUserNameDialog";

/** The name, which opens the dialog that changes it, and what the user has signed in with. */
export function AccountUserName({ user }: { user: User }) {
  const { getString, formatString } = useTexts();
  const rename = async (name: string) => {
    if (name === user.name) return;
    const isTooShort = name.length < User.NAME_MINIMUM_LENGTH || isBlank(name);
    if (isTooShort) displaySnack(getString("username_too_short", "account"));
    else if (await AccountHelper.setName(name)) await fetchChange();
    else tellOfSyncError();
  };
  const shownName = User.getNameOrDefaultName(user);
  const askForName = useUserNameDialog(shownName, (text) => void rename(text.trim()));
  const detail =
    user.email || (user.signedInVia && formatString("signed_in_via", "account", { provider: user.signedInVia }));
  return (
    <>
      <Tooltip title={getString("edit_your_name", "account")} placement="right" describeChild>
        <ButtonBase className="Account__UserName" onClick={askForName}>
          <bdi>{shownName}</bdi>
          <PencilIcon />
        </ButtonBase>
      </Tooltip>
      {detail && <div className="Account__UserEmail">{detail}</div>}
    </>
  );
}
