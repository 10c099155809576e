import { readdirSync } from "node:fs";

/** `npm run bench` runs every measurement of this folder, or those that are named: `npm run bench start`. */

export interface Measurement {
  what: string;
  ours: number;
  rival: number;
  unit: string;
  goal: string;
  met: boolean;
}

const all = readdirSync(import.meta.dirname)
  .map((file) => file.replace(/\.ts$/, ""))
  .filter((name) => name !== "run" && !name.includes("."));
const wanted = process.argv.slice(2);
const unknown = wanted.find((name) => !all.includes(name));
if (unknown) throw new Error(`There is no measurement "${unknown}", only ${all.join(", ")}.`);

let allMet = true;
for (const name of wanted.length > 0 ? wanted : all) {
  const { measure } = (await import(`./${name}.ts`)) as { measure: () => Promise<Measurement[]> };
  for (const { what, ours, rival, unit, goal, met } of await measure()) {
    const figures = `${format(ours)} ${unit}, rival ${format(rival)} ${unit}, ratio ${format(ours / rival)}`;
    console.log(`${what}: ${figures}, goal ${goal}: ${met ? "met" : "MISSED"}`);
    allMet &&= met;
  }
}
if (!allMet) process.exitCode = 1;

function format(value: number): string {
  return value.toLocaleString("en", { maximumSignificantDigits: 3 });
}
