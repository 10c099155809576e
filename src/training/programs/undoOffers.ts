// A deletion that was sent, and then undone, would have cost the pupils their results. So a changed program stays here for
// as long as "Undo" is shown.

/** What takes each of them off the screen. */
const offers = new Set<() => void>();

export const isUndoOffered = () => offers.size > 0;

/** `withdraw` ends the offer early, where that is possible. Returns what has to be called at its end. */
export function beginUndoOffer(withdraw = () => {}): () => void {
  offers.add(withdraw);
  return () => void offers.delete(withdraw);
}

/** For a user who asks that everything is sent at once. */
export function withdrawUndoOffers(): void {
  for (const withdraw of offers) withdraw();
}
