import { useLocation, useResolvedPath } from "react-router";
import { normalizePathname } from "../../core/utils/paths";

/** Whether the window shows `target` or, unless `exact`, something below it. */
export function useIsPathActive(target: string, exact = false, caseSensitive = false): boolean {
  const { pathname: targetPath } = useResolvedPath(target);
  const { pathname } = useLocation();
  const normalize = (path: string) => normalizePathname(caseSensitive ? path : path.toLowerCase());
  const [wanted, current] = [normalize(targetPath), normalize(pathname)];
  return current === wanted || (!exact && current.startsWith(`${wanted}/`));
}
