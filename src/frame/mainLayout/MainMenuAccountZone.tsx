import ButtonBase from "@mui/material/ButtonBase";
import { useStore } from "zustand";
import { LeaderboardHelper } from "../../account/leaderboards/LeaderboardHelper";
import type { AppId } from "../../core/AppId";
import { getPath } from "../../core/appPaths";
import { DataStore } from "../../core/stores/DataStore";
import { getAvatarColor } from "../../core/theme/appColors";
import { useAppNavigate } from "../navigation/useAppNavigate";
import { useTexts } from "../useTexts";
import "./MainMenuAccountZone.css";

/** The signed-in user, on a colour of `app`. A click leads to the account. */
export function MainMenuAccountZone({ app }: { app: AppId }) {
  const { formatString } = useTexts();
  const navigate = useAppNavigate();
  const { name, email, signedInVia, avatarUrl } = useStore(DataStore, (state) => state.user);
  const provider = signedInVia && formatString("signed_in_via", "account", { provider: signedInVia });
  return (
    <ButtonBase className="MainMenuAccountZone" onClick={() => navigate(getPath(undefined, "account"))}>
      <span aria-hidden className="MainMenuAccountZone__Avatar" style={{ backgroundColor: getAvatarColor(app) }}>
        {avatarUrl ? <img src={avatarUrl} alt="" /> : LeaderboardHelper.getInitial(name)}
      </span>
      <bdi className="MainMenuAccountZone__Name">{name}</bdi>
      <span className="MainMenuAccountZone__Detail">{email || provider}</span>
    </ButtonBase>
  );
}
