/**
 * Runs a script, named by its path from here, on a fresh checkout: `node scripts/run.cjs start`. Written so that an old
 * Node can read it too, because one that is too old for the rest has to be told so.
 */
const [major, minor] = process.versions.node.split(".").map(Number);
// What the tools that build the page ask for.
if ((major === 20 && minor >= 19) || (major === 22 && minor >= 12) || major > 22) {
  void import("./runScript.mjs");
} else {
  console.error(`Lorvan needs Node 20.19 or a later 20, or else 22.12 or later; this is ${process.versions.node}.`);
  process.exit(1);
}
