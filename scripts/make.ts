/** `npm run make`: the page, its texts, pictures and sounds, and the programs, without starting anything. */
import { setUp } from "./setUp";

await setUp();
