import { AppId } from "../../core/AppId";
import { getString } from "../../core/texts/getString";
import { Clef } from "../../music/pitch/Clef";

/** The sign and the line of the clefs that Yoskel asks for. */
const textKeys: Readonly<Partial<Record<Clef, string>>> = {
  [Clef.G2]: "clef_g2",
  [Clef.F4]: "clef_f4",
  [Clef.C3]: "clef_c3",
  [Clef.C4]: "clef_c4",
  [Clef.C1]: "clef_c1",
  [Clef.C2]: "clef_c2",
  [Clef.F3]: "clef_f3",
};

/** "treble clef". Empty for a clef that the app does not know. */
export function getClefName(clef: Clef): string {
  const key = textKeys[clef];
  return key ? getString(key, "clefs", AppId.YOSK) : "";
}
