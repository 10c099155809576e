import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { identifyFiles } from "./identifyFiles.mjs";
import { inTurn } from "./inTurn.mjs";
import { ProgressLine } from "./ProgressLine";
import { reachDisk } from "./reachDisk.mjs";

/** Something that is made from sources and stays good until they change. */
export interface Product {
  name: string;
  /** Files and folders that it depends on. */
  sources: readonly string[];
  /** Whatever else makes it another product: the settings that go into it. */
  settings?: string;
  /** One of the files that it writes; when it has gone, everything is made again. */
  result: string;
  make(report: (progress: string) => void): Promise<void>;
}

/** Tells a failure of the build, which damaged files may have caused, from all others. */
class BuildError extends Error {
  override readonly name = "BuildError";
}

const folder = "dist";
const marksFile = join(folder, ".made.json");

/** Makes all products that are missing or older than their sources, side by side. */
export async function makeOnce(products: readonly Product[]): Promise<void> {
  await inTurn(
    () => findDue(products).length > 0,
    () => make(findDue(products)),
  );
}

function findDue(products: readonly Product[]): Product[] {
  const marks = readMarks();
  return products.filter((product) => marks[product.name] !== fingerprint(product) || !existsSync(product.result));
}

async function make(due: readonly Product[]): Promise<void> {
  const marks = readMarks();
  const line = new ProgressLine();
  const makeOne = async (product: Product) => {
    const { name } = product;
    const startMs = Date.now();
    line.set(name, "…");
    // Taken before the work: a file saved meanwhile makes the product due again.
    const mark = fingerprint(product);
    // Work that is cut short may leave half of this product and half of the last, even if the sources go back to that.
    delete marks[name];
    writeFileSync(marksFile, toText(marks));
    await product.make((progress) => line.set(name, progress));
    await reachDisk(folder, startMs);
    marks[name] = mark;
    writeFileSync(marksFile, toText(marks));
    line.finish(name, `ready after ${((Date.now() - startMs) / 1000).toFixed(1)} s`);
  };
  // All come to their end first: a full disk fails several of them, and its sentence would be buried.
  const results = await Promise.allSettled(due.map(makeOne));
  const failure = results.find((result) => result.status === "rejected");
  if (!failure) return;
  const cause = failure.reason as Error;
  line.clear();
  throw new BuildError(cause.message, { cause });
}

const toText = (marks: Record<string, string>) => JSON.stringify(marks, undefined, 2);

function readMarks(): Record<string, string> {
  try {
    return JSON.parse(readFileSync(marksFile, "utf8")) as Record<string, string>;
  } catch {
    return {};
  }
}

/** Changes with the settings and with any file below the sources. */
function fingerprint({ sources, settings = "" }: Product): string {
  return `${identifyFiles(sources)} ${settings}`.trim();
}
