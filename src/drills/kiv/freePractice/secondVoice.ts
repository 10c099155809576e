import type { Bar } from "../../../music/rhythm/Bar";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { blankCopyOf, createStaff } from "../writing/staves";

/** The second voices that were switched off, by the staves that are left of them. */
const hiddenVoices = new WeakMap<PositionedStaff, readonly Bar[]>();

/** A second voice that was switched off comes back as it was, up to where the meter has changed. Any other begins blank. */
export function withVoices(staff: PositionedStaff, twoVoices: boolean): PositionedStaff {
  if (staff.isTwoStaffSystem() === twoVoices) return staff;
  if (twoVoices) return createStaff(joinVoices(staff.getBars(), hiddenVoices.get(staff) ?? []), true);
  const firstVoice = createStaff(staff.getBarsOfStaff(0), false);
  hiddenVoices.set(firstVoice, staff.getBarsOfStaff(1));
  return firstVoice;
}

/** Whether nothing is written in either voice. */
export function isBlank(staff: PositionedStaff): boolean {
  return [...staff.getBars(), ...(hiddenVoices.get(staff) ?? [])].every((bar) => bar.isOnlyBlanksOrEmpty());
}

function joinVoices(first: readonly Bar[], hidden: readonly Bar[]): Bar[] {
  const changedMeter = hidden.findIndex(
    ({ timeSignature }, place) => first[place] && !timeSignature.equals(first[place].timeSignature),
  );
  const written = hidden.slice(0, changedMeter < 0 ? undefined : changedMeter);
  while (written.at(-1)?.isOnlyBlanksOrEmpty()) written.pop();

  // The first voice has lost its blank bars at the end if it was written on alone.
  const upper = [...first, ...written.slice(first.length).map(blankCopyOf)];
  const lower = upper.map(blankCopyOf);
  for (const [place, { elements }] of written.entries()) lower[place]!.setElements(elements);
  // The bar that a last tie led to may be blank by now.
  if (written.length < lower.length) lower[written.length - 1]?.removeEndingTie();
  return upper.flatMap((bar, place) => [bar, lower[place]!]);
}
