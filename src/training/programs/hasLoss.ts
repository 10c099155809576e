import type { AppId } from "../../core/AppId";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import { mostVersions } from "../../drills/custom/ProgramChanges";
import { getItemVersion, getPartVersions, getUntracedVersion } from "./partVersions";
import { describeParts, listItems, textsOf } from "./programParts";

/**
 * Whether something in this device's version of a program has given way to a change that was made without knowing of it.
 * This is so on every device that had it, also where it had been sent long before.
 */
export function hasLoss(app: AppId, own: CustomProgram, joined: CustomProgram): boolean {
  const [ownVersions, versions] = [getPartVersions(own), getPartVersions(joined)];
  const [ownParts, parts] = [describeParts(app, own, joined), describeParts(app, joined, own)];
  const uids = new Set(listItems(joined).map(({ uid }) => uid));
  const untraced = getUntracedVersion(joined);
  const isUnsent = (version: number) => version > own.syncedVersion;

  const wasKnown = (version: number, part: string) => {
    const known = versions.get(part)!;
    const isForgotten = version <= untraced || (known.length === mostVersions && version < known.at(-1)!);
    return known.includes(version) || (isForgotten && !isUnsent(version));
  };
  const isReplaced = (part: string) =>
    parts.has(part) && parts.get(part) !== ownParts.get(part) && !wasKnown(ownVersions.get(part)![0]!, part);
  const isDeleted = (item: { uid: string }) => {
    if (uids.has(item.uid)) return false;
    const version = getItemVersion(ownVersions, item);
    const deletion = joined.changes?.deleted.find(({ uid }) => uid === item.uid);
    return isUnsent(version) || (deletion !== undefined && version > deletion.known);
  };
  const isBack = (item: { uid: string; version: number }) =>
    uids.has(item.uid) && !wasKnown(item.version, textsOf(item));
  return (
    [...ownParts.keys()].some(isReplaced) ||
    listItems(own).some(isDeleted) ||
    (own.changes?.deleted.some(isBack) ?? false)
  );
}
