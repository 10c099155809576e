import { readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { inTurn } from "./inTurn.mjs";
import { ProgressLine } from "./ProgressLine";
import { writeMark } from "./writeMark.mjs";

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
  // Whoever may not write here can still play what is there.
  if (findDue(products).length === 0) return;
  await inTurn(join(folder, ".at-work"), () => make(findDue(products)));
}

function findDue(products: readonly Product[]): Product[] {
  const marks = readMarks();
  return products.filter((product) => marks[product.name] !== fingerprint(product) || !exists(product.result));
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
    marks[name] = mark;
    writeMark(marksFile, toText(marks), folder, startMs);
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

function exists(path: string): boolean {
  return statSync(path, { throwIfNoEntry: false }) !== undefined;
}

/** Changes with the settings and with the number, the size or the date of any file below the sources. */
function fingerprint({ sources, settings = "" }: Product): string {
  let files = 0;
  let bytes = 0;
  let newestMs = 0;
  const visit = (path: string): void => {
    const entry = statSync(path);
    if (entry.isDirectory()) {
      for (const name of readdirSync(path)) visit(join(path, name));
      return;
    }
    files++;
    bytes += entry.size;
    newestMs = Math.max(newestMs, entry.mtimeMs);
  };
  for (const source of sources) visit(source);
  return `${files} files, ${bytes} bytes, ${newestMs} ${settings}`.trim();
}
