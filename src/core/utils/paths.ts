/** A path with one slash before it and none after it. */
export function normalizePathname(path: string): string {
  return path.replace(/\/+$/, "").replace(/^\/*/, "/");
}
