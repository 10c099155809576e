import { findAvatar } from "../accounts/avatars";
import type { Reply } from "../http/Site";
import { findProgramPicture } from "../programs/programPictures";
import type { Database } from "../storage/Database";

const finders = new Map([
  ["avatars", findAvatar],
  ["custom", findProgramPicture],
]);

/** A picture that somebody has uploaded. Each has an address of its own, and what stands there never changes. */
export async function findPicture(database: Database, path: string): Promise<Reply> {
  const [, folder = "", id = ""] = /^\/(\w+)\/(\w+)$/.exec(path) ?? [];
  const picture = await finders.get(folder)?.(database, id);
  if (!picture) return { status: 404 };
  return {
    status: 200,
    headers: {
      "Content-Type": picture.type,
      "Cache-Control": "public, max-age=31536000, immutable",
      "Cross-Origin-Resource-Policy": "cross-origin",
    },
    body: picture.bytes,
  };
}
