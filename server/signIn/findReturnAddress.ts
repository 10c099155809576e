/** Where the desktop program hears its answer. The host keeps only what stands after the "#". */
const desktopAddress = "lorvan://lorvan/app/#/";

/**
 * Where the answer to a sign-in may go: to the desktop program, which calls itself "native", or to a page of the suite
 * on one of the listed origins. Any other callback would hand the user's token to a stranger.
 */
export function findReturnAddress(encodedCallback: string, webPageOrigins: readonly string[]): string | undefined {
  const callback = Buffer.from(encodedCallback, "base64").toString();
  if (callback === "native") return desktopAddress;
  if (!URL.canParse(callback)) return undefined;
  const { origin, pathname } = new URL(callback);
  return webPageOrigins.includes(origin) && callback === `${origin}${pathname}#/` ? callback : undefined;
}
