import { AppId } from "../../core/AppId";
import { getTexts } from "../../core/texts/getTexts";
import { capitalize } from "../../core/utils/texts";
import { countTupletItems } from "../../music/rhythm/editing/edits";
import type { MusicItem } from "../../music/rhythm/MusicItem";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { Tie } from "../../music/rhythm/Tie";
import { Tuplet } from "../../music/rhythm/Tuplet";
import type { Staff } from "../../music/staff/Staff";

// Rhythms in words, for those who cannot see a staff.

const { getString, formatString } = getTexts(AppId.KIV);

/** More are counted anew. Four sixteenths fill a beat, and Slavic languages have another plural from five on. */
const mostInOneGroup = 4;

/** Names the items of a bar or of a part of it: "2 eighth notes, triplet (3 eighth notes), dotted quarter note". */
export const describeRhythm = (items: readonly MusicItem[]) => listGroups(items).join(", ");

/** The end of that description, as it is said while somebody writes: "2 eighth notes". */
export const describeLastGroup = (items: readonly MusicItem[]) => listGroups(items).at(-1) ?? "";

/** The meters of a staff in their order: "2/4, 6/8". */
export function describeMeters(staff: Staff): string {
  const meters = staff.getBarsOfStaff(0).map(({ timeSignature }) => timeSignature.toString());
  return meters.filter((meter, index) => meter !== meters[index - 1]).join(", ");
}

/** A sentence for each bar, voice after voice. A meter is named where it changes. */
export function describeStaff(staff: Staff): string {
  if (!staff.isTwoStaffSystem()) return describeVoice(staff, 0);
  return [0, 1].map((voice) => `${voice + 1}: ${describeVoice(staff, voice)}`).join(" ");
}

function describeVoice(staff: Staff, voice: number): string {
  const sentences = staff.getBarsOfStaff(voice).map(({ elements, timeSignature }, index, bars) => {
    const previous = bars[index - 1];
    const isNewMeter = previous && !previous.timeSignature.equals(timeSignature);
    // A tie over a bar line stands on both sides of it.
    const isTold = previous?.isEndingWithATie() && elements[0] instanceof Tie;
    const words = capitalize(describeRhythm(isTold ? elements.slice(1) : elements));
    return `${isNewMeter ? `${timeSignature.toString()}: ` : ""}${words}.`;
  });
  return sentences.join(" ");
}

function listGroups([item, ...following]: readonly MusicItem[]): string[] {
  if (!item) return [];
  const length = countFollowers(item, following);
  return [nameGroup(item, following.slice(0, length)), ...listGroups(following.slice(length))];
}

/** Counts the items behind one that are told together with it. */
function countFollowers(item: MusicItem, following: readonly MusicItem[]): number {
  // A tuplet that is not full yet holds all that there is.
  if (item instanceof Tuplet) return countTupletItems(item, following) || following.length;
  if (!(item instanceof NoteValue)) return 0;
  const isAlike = (other: MusicItem) => (item.isBlank() ? isBlank(other) : item.equals(other));
  const end = following.findIndex((other) => !isAlike(other));
  const count = end < 0 ? following.length : end;
  return item.isBlank() ? count : Math.min(count, mostInOneGroup - 1);
}

const isBlank = (item: MusicItem) => item instanceof NoteValue && item.isBlank();

function nameGroup(item: MusicItem, followers: readonly MusicItem[]): string {
  if (followers.length === 0 || isBlank(item)) return nameMusicItem(item);
  if (item instanceof Tuplet) return `${nameMusicItem(item)} (${describeRhythm(followers)})`;
  return `${followers.length + 1} ${getString(`note_value_plural_${item.toString().replace("/", "_")}`, "music_items")}`;
}

/** "dotted quarter note", "triplet" or "tie". */
export function nameMusicItem(item: MusicItem): string {
  if (item instanceof Tuplet) {
    const name = getString(`tuplet_${item.firstNumber}`, "music_items");
    // There are two kinds of quintuplets, and three of septuplets.
    return item.displaySecondNumber ? `${name} ${item.getText()}` : name;
  }
  if (!(item instanceof NoteValue)) return getString("tie", "music_items");
  if (item.isBlank()) return getString("note_value_blank", "music_items");
  const name = getString(`note_value_1_${item.value}${item.isRest() ? "R" : ""}`, "music_items");
  if (item.isDotted()) return formatString("note_value_dotted", "music_items", { item: name });
  return item.isDoubleDotted() ? formatString("note_value_double_dotted", "music_items", { item: name }) : name;
}
