const timing = { duration: 200, easing: "ease-out" };
const folded = { height: "0px", marginBottom: "0px", opacity: 0 };

/** Each card that folds lays out the whole list anew at every frame. */
const maxCardsFolded = 20;

/** Lets cards that are added to a list unfold, and those that are removed fold away. Returns the way to stop. */
export function foldCards(list: HTMLElement): () => void {
  const observer = new MutationObserver((changes) => {
    const added = changes.flatMap(({ addedNodes }) => getCards(addedNodes));
    const removed = changes.flatMap(({ removedNodes }) => getCards(removedNodes));
    if (added.length + removed.length > maxCardsFolded) return;
    // A card that has only moved is among both.
    for (const card of added) if (!removed.includes(card)) fold(card, "reverse");
    for (const { removedNodes, nextSibling } of changes.toReversed()) {
      for (const card of getCards(removedNodes)) if (!added.includes(card)) foldAway(card, list, nextSibling);
    }
  });
  observer.observe(list, { childList: true });
  return () => observer.disconnect();
}

const getCards = (nodes: NodeList) =>
  Array.from(nodes).filter(
    (node): node is HTMLElement => node instanceof HTMLElement && node.matches(".DraggableCard:not([inert])"),
  );

/** React is done with the element, so it can stand in its old place for a moment longer. */
function foldAway(card: HTMLElement, list: HTMLElement, next: Node | null): void {
  card.setAttribute("inert", "");
  // The item may be back before its old card has gone.
  for (const named of card.querySelectorAll("[id]")) named.removeAttribute("id");
  list.insertBefore(card, next?.parentNode === list ? next : null);
  const animation = fold(card, "normal");
  if (animation) animation.onfinish = () => card.remove();
  else card.remove();
}

/** Only what can be seen. */
function fold(card: HTMLElement, direction: PlaybackDirection): Animation | undefined {
  const { top, bottom, height } = card.getBoundingClientRect();
  if (bottom <= 0 || top >= innerHeight) return undefined;
  const overflowY = "clip";
  return card.animate(
    [
      { height: `${height}px`, overflowY },
      { ...folded, overflowY },
    ],
    { ...timing, direction },
  );
}
