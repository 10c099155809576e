import { randomBytes } from "node:crypto";
import { changeDataOf } from "../accounts/changeDataOf";
import { decodeImage, type Image } from "../images/decodeImage";
import { measureImage } from "../images/measureImage";
import type { Database } from "../storage/Database";

const SMALLEST = { width: 900, height: 600 };
/** Room for a telephone's photograph. A small file can unpack to far more, and would freeze every member's window. */
const MOST_PIXELS = 52_000_000;
/** A picture arrives while its program is still being edited, so the latest are kept although no program shows them. */
export const MOST_UNUSED_PICTURES = 10;
const MOST_BYTES_OF_USER = 256 * 1024 * 1024;

export async function storeProgramPicture(database: Database, user: number, dataUrl: string) {
  const image = decodeImage(dataUrl);
  const size = image && measureImage(image);
  if (!size || size.width * size.height > MOST_PIXELS) return "unusable";
  if (size.width < SMALLEST.width || size.height < SMALLEST.height) return "too small";

  return changeDataOf(database, user, async (queries) => {
    await queries.query(
      `DELETE FROM program_pictures WHERE id IN (
         SELECT id FROM program_pictures
         WHERE user_uid = $1 AND NOT EXISTS (SELECT 1 FROM programs WHERE creator = $1 AND picture = id)
         ORDER BY arrival DESC OFFSET $2
       )`,
      [user, MOST_UNUSED_PICTURES - 1],
    );
    const [kept] = await queries.query<{ bytes: number }>(
      "SELECT COALESCE(sum(octet_length(bytes)), 0) AS bytes FROM program_pictures WHERE user_uid = $1",
      [user],
    );
    if (kept!.bytes + image.bytes.length > MOST_BYTES_OF_USER) return "full";
    // Pictures are fetched without a token, so the id is all that keeps strangers away.
    const id = randomBytes(8).toString("hex");
    await queries.query("INSERT INTO program_pictures (id, user_uid, type, bytes) VALUES ($1, $2, $3, $4)", [
      id,
      user,
      image.type,
      image.bytes,
    ]);
    return { id };
  });
}

export async function findProgramPicture(database: Database, id: string): Promise<Image | undefined> {
  const [picture] = await database.query<Image>("SELECT type, bytes FROM program_pictures WHERE id = $1", [id]);
  return picture;
}
