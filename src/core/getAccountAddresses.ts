// With its ending, as the tool that builds the page asks of everything that its settings import.
import { getServerAddresses, type ServerAddresses } from "../../protocol/serverAddresses.ts";

/**
 * Where a build with these variables finds the account server. `npm start` sets them from LORVAN_SERVER and LORVAN_PORT.
 * Apart from build.ts, because the tool that builds the page has to know it too.
 */
export function getAccountAddresses(variables: Readonly<Record<string, string | undefined>>): ServerAddresses {
  return getServerAddresses(variables.VITE_ACCOUNT_SERVER, variables.VITE_ACCOUNT_PORT);
}
