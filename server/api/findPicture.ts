import { findAvatar } from "../accounts/avatars";
import type { Reply } from "../http/Site";
import type { Database } from "../storage/Database";

const AVATAR_ROOT = "/avatars/";

/** A picture that somebody has uploaded. Each has an address of its own, and what stands there never changes. */
export async function findPicture(database: Database, path: string): Promise<Reply> {
  const picture = path.startsWith(AVATAR_ROOT) && (await findAvatar(database, path.slice(AVATAR_ROOT.length)));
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
