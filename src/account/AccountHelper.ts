import { APIStatus } from "../../protocol/APIStatus";
import { DataStore } from "../core/stores/DataStore";
import type { User } from "../core/stores/User";
import type { APIAnswer } from "./api/APIAnswer";
import { APIClient } from "./api/APIClient";

/** Changes the account on the server. Each answers whether the server did it; the next sync brings the result here. */
export const AccountHelper = {
  setName: (name: string) => succeeds((user) => APIClient.setUserName(name, user)),
  /** Takes a data URL; without one the avatar is removed. */
  setAvatar: (avatarData: string | undefined) => succeeds((user) => APIClient.setUserData({ avatarData }, user)),
  leaveSchool: () => succeeds((user) => APIClient.leaveSchool(user)),
  deleteCurrentAccount: () => succeeds((user) => APIClient.deleteUser(user)),
};

async function succeeds(request: (user: User) => Promise<APIAnswer<unknown>>): Promise<boolean> {
  const answer = await request(DataStore.getState().user).catch(() => undefined);
  return answer?.status === APIStatus.Success;
}
