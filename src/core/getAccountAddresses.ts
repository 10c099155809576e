/**
 * Where a build with these variables finds the account server, which tells the suite and its apps apart by host name.
 * Apart from build.ts, because the tool that builds the page has to know it too.
 */
export function getAccountAddresses(variables: Readonly<Record<string, string | undefined>>) {
  const port = variables.VITE_ACCOUNT_PORT ?? "17440";
  const appDomains = {
    zav: variables.VITE_ZAV_DOMAIN ?? `zavelin.localhost:${port}`,
    yosk: variables.VITE_YOSK_DOMAIN ?? `yoskel.localhost:${port}`,
    kiv: variables.VITE_KIV_DOMAIN ?? `kivrel.localhost:${port}`,
  };
  return {
    apiScheme: variables.VITE_API_SCHEME ?? "http",
    BASE_DOMAIN: variables.VITE_BASE_DOMAIN ?? `suite.localhost:${port}`,
    appDomains,
    signInHost: variables.VITE_SIGN_IN_HOST ?? `http://suite.localhost:${port}`,
  };
}
