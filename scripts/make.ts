/** `npm run make`: the page, its texts, pictures and sounds, and the programs, without starting anything. */
import { ProgressLine } from "./ProgressLine";
import { makeOtherSounds, setUp } from "./setUp";

await setUp();
const line = new ProgressLine();
await makeOtherSounds((progress) => line.set("Other instruments", progress));
line.finish("Other instruments", "ready");
