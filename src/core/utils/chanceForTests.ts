export { createChance } from "./chance";
