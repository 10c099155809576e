/** `npx tsx scripts/makeTexts.ts [folder]` */
import { makeTexts } from "./texts";

makeTexts(process.argv[2] ?? "dist/build/static/locales");
