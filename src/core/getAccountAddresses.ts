// With its ending, as the tool that builds the page asks of everything that its settings import.
import { getServerAddresses, type ServerAddresses } from "../../protocol/serverAddresses.ts";

/**
 * Finds the account server's addresses in the variables of a build. `npm start` sets them from LORVAN_SERVER and
 * LORVAN_PORT. Apart from build.ts, because the tool that builds the page has to know it too.
 */
export function getAccountAddresses(variables: Readonly<Record<string, string | undefined>>): ServerAddresses {
  return getServerAddresses(variables.VITE_ACCOUNT_SERVER, variables.VITE_ACCOUNT_PORT);
}
