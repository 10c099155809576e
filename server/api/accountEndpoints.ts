/*
 * Answers requests about a signed-in user's own account: reading the record, changing avatar and
 * name, leaving a school, deleting everything. The handlers keep no state; each gets user and
 * database from its call, which is made only after the token has been checked. Bad input comes
 * back as an answer instead of an exception.
 */
import { deleteAccount } from "../accounts/accounts";
import { removeAvatar, storeAvatar } from "../accounts/avatars";
import { readName } from "../accounts/readName";
import { findUserRecord } from "../accounts/findUserRecord";
import { APIStatus } from "../../protocol/APIStatus";
import { invalidInput, success } from "./answers";
import type { Endpoint, Endpoints } from "./Endpoint";
import { readJSONObject } from "./input";

const getUserData: Endpoint<undefined> = async ({ settings, database, user, authToken }) => {
  const record = await findUserRecord(settings, database, user, authToken);
  // Deleted from another device a moment ago.
  if (!record) return { status: APIStatus.InvalidUser };
  return { status: APIStatus.Success, data: record };
};

const setUserName: Endpoint<undefined> = async ({ database, user, body }) => {
  const name = readName(body);
  if (name === undefined) return invalidInput;
  await database.query("UPDATE users SET name = $2 WHERE uid = $1", [user, name]);
  return success;
};

const setUserData: Endpoint<undefined> = async ({ database, user, body }) => {
  const data = readJSONObject(body);
  if (!data) return invalidInput;
  const { avatarData } = data;
  // An object without the member removes the avatar, so a client that leaves it out by mistake
  // loses the picture. A value that is there but is no string is refused below and changes
  // nothing.
  if (avatarData === undefined) {
    await removeAvatar(database, user);
    return success;
  }
  return typeof avatarData === "string" && (await storeAvatar(database, user, avatarData)) ? success : invalidInput;
};

const deleteUser: Endpoint<undefined> = async ({ database, user }) => {
  await deleteAccount(database, user);
  return success;
};

const leaveSchool: Endpoint<undefined> = async ({ database, user, uids: [school] }) => {
  // Only the school named in the path is left: if the user belongs to another one by now, no row
  // matches, and the answer is still success.
  await database.query("UPDATE users SET school_uid = NULL WHERE uid = $1 AND school_uid = $2", [user, school]);
  return success;
};

export const accountEndpoints: Endpoints<undefined> = {
  "GET user/data": getUserData,
  "POST user/data": setUserData,
  "POST user/name": setUserName,
  "POST user/delete": deleteUser,
  "POST user/leaveSchool/<uid>": leaveSchool,
};
