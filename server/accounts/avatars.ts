import { randomBytes } from "node:crypto";
import { decodeImage, type Image } from "../images/decodeImage";
import { measureImage } from "../images/measureImage";
import type { Settings } from "../settings";
import type { Database } from "../storage/Database";

/** The suite's page sends far less, whatever photograph its user has chosen. */
const MOST_PIXELS = 1024 * 1024;
const MOST_BYTES = 1024 * 1024;

/** Returns false when the data URL holds no picture that every client can show. */
export async function storeAvatar(database: Database, user: number, dataUrl: string): Promise<boolean> {
  const image = decodeImage(dataUrl);
  if (!image || !isSmall(image)) return false;
  // A new id each time, since clients keep the picture of an address that they know.
  await database.query(
    `INSERT INTO avatars (user_uid, id, type, bytes) VALUES ($1, $2, $3, $4)
     ON CONFLICT (user_uid) DO UPDATE SET id = excluded.id, type = excluded.type, bytes = excluded.bytes`,
    [user, randomBytes(16).toString("hex"), image.type, image.bytes],
  );
  return true;
}

export async function removeAvatar(database: Database, user: number): Promise<void> {
  await database.query("DELETE FROM avatars WHERE user_uid = $1", [user]);
}

export async function findAvatar(database: Database, id: string): Promise<Image | undefined> {
  const [avatar] = await database.query<Image>("SELECT type, bytes FROM avatars WHERE id = $1", [id]);
  // Some were stored before there was a limit.
  return avatar && isSmall(avatar) ? avatar : undefined;
}

/**
 * A few kilobytes can unpack to gigabytes (a decompression bomb), and would freeze the window of everybody who opens a
 * leaderboard.
 */
function isSmall(image: Image): boolean {
  const size = measureImage(image);
  return size !== undefined && size.width * size.height <= MOST_PIXELS && image.bytes.length <= MOST_BYTES;
}

/** Empty for a user who has none. */
export function getAvatarUrl({ apiScheme, baseDomain }: Settings, id: string | null): string {
  return id === null ? "" : `${apiScheme}://api.${baseDomain}/avatars/${id}`;
}
