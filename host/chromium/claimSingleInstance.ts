import { askAddress, claimAddress } from "../../protocol/claimAddress.mjs";

type OnSecondLaunch = (commandLine: readonly string[]) => void;

/** Resolves to false when another launch holds `address`: that one has then been told this command line. */
export async function claimSingleInstance(address: string, onSecondLaunch: OnSecondLaunch): Promise<boolean> {
  const answer = (commandLine: string) => {
    // Later, because the other launch waits for the answer: what it sent may be anything.
    setImmediate(() => onSecondLaunch(JSON.parse(commandLine)));
    return "";
  };
  for (;;) {
    const claim = await claimAddress(address, answer);
    if (claim) {
      process.once("exit", () => claim.close());
      return true;
    }
    if ((await askAddress(address, JSON.stringify(process.argv))) !== undefined) return false;
  }
}
