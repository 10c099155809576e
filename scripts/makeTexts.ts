/** `npx tsx scripts/makeTexts.ts [folder]` */
import { makeTexts } from "./texts";
import { makeTheory } from "./theory";

const folder = process.argv[2] ?? "dist/build/static/locales";
makeTexts(folder);
makeTheory(folder);
