import { useEffect, useState } from "react";
import { AccountHelper } from "../../account/AccountHelper";
import { displaySnack } from "../../core/snacks";
import { DataStore } from "../../core/stores/DataStore";
import { formatString, getString } from "../../core/texts/getString";
import { downloadAvatarData, largestAvatarFileMegabytes, makeAvatarData } from "./avatarFiles";
import { fetchChange, tellOfSyncError } from "./fetchChange";

/** The avatar with which the account screen last opened. It outlives the screen, but is not for the next user. */
let previous: { readonly uid: number; readonly avatarData: string; isReplaced: boolean } | undefined;

/** The ways to change the avatar. `reset` is absent while there is nothing to go back to. */
export function useAvatarChange() {
  const [isBusy, setIsBusy] = useState(false);
  useEffect(() => {
    // Without it there is no way back, which is not worth a message.
    rememberAvatar().catch(() => {});
  }, []);

  const upload = async (avatarData: string | undefined) => {
    setIsBusy(true);
    if (await AccountHelper.setAvatar(avatarData)) {
      if (previous) previous.isReplaced = avatarData !== previous.avatarData;
      await fetchChange();
    } else {
      tellOfSyncError();
    }
    setIsBusy(false);
  };

  const choose = async (file: File) => {
    if (file.size > largestAvatarFileMegabytes * 1_000_000) {
      displaySnack(formatString("picture_too_large", "account", { megabytes: largestAvatarFileMegabytes }));
      return;
    }
    setIsBusy(true);
    const avatarData = await makeAvatarData(file).catch(() => undefined);
    if (avatarData) await upload(avatarData);
    else displaySnack(getString("picture_unreadable", "account"));
    setIsBusy(false);
  };

  const wayBack = previous?.isReplaced && previous.uid === DataStore.getState().user.uid ? previous : undefined;
  return { isBusy, choose, remove: () => upload(undefined), reset: wayBack && (() => upload(wayBack.avatarData)) };
}

async function rememberAvatar(): Promise<void> {
  const { uid, avatarUrl } = DataStore.getState().user;
  if (avatarUrl) previous = { uid, avatarData: await downloadAvatarData(avatarUrl), isReplaced: false };
}
