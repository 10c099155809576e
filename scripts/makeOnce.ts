import { mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { ProgressLine } from "./ProgressLine";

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

const marksFile = "dist/.made.json";

/** Makes all products that are missing or older than their sources, side by side. */
export async function makeOnce(products: readonly Product[]): Promise<void> {
  const marks = readMarks();
  const due = products.filter((product) => marks[product.name] !== fingerprint(product) || !exists(product.result));
  const line = new ProgressLine();
  await Promise.all(
    due.map(async (product) => {
      const { name } = product;
      const startMs = performance.now();
      line.set(name, "…");
      // Taken before the work: a file saved meanwhile makes the product due again.
      const mark = fingerprint(product);
      // Work that is cut short may leave half of this product and half of the last, even if the sources go back to that.
      delete marks[name];
      writeMarks(marks);
      await product.make((progress) => line.set(name, progress));
      marks[name] = mark;
      writeMarks(marks);
      line.finish(name, `ready after ${((performance.now() - startMs) / 1000).toFixed(1)} s`);
    }),
  );
}

function readMarks(): Record<string, string> {
  try {
    return JSON.parse(readFileSync(marksFile, "utf8")) as Record<string, string>;
  } catch {
    return {};
  }
}

function writeMarks(marks: Record<string, string>): void {
  mkdirSync(dirname(marksFile), { recursive: true });
  writeFileSync(marksFile, JSON.stringify(marks, undefined, 2));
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
