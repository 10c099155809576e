/** The address at which the desktop program hears the answer. The host keeps only what stands after the "#". */
const desktopAddress = "lorvan://lorvan/app/#/";

/**
 * The address for the answer to a sign-in: the desktop program, called "native", or a page on one of the listed
 * origins. Any other callback would hand the user's token to a stranger (an open redirect).
 */
export function findReturnAddress(encodedCallback: string, webPageOrigins: readonly string[]): string | undefined {
  const callback = Buffer.from(encodedCallback, "base64").toString();
  if (callback === "native") return desktopAddress;
  if (!URL.canParse(callback)) return undefined;
  const { origin, pathname } = new URL(callback);
  return webPageOrigins.includes(origin) && callback === `${origin}${pathname}#/` ? callback : undefined;
}
