/** Where the browser cannot keep it running, a moved frame would load its page again, and a moved player would stop. */
const UNMOVABLE = 'moveBefore' in Element.prototype ? ':not(*)' : 'iframe, video, audio';

/**
 * Orders the elements of a parent as given, because screen readers go by the order in the document. The element with
 * the focus stays in place, since moving it would take the focus away; of the others as few as possible move.
 */
export function keepReadingOrder(elements: readonly Element[]): void {
  const parent = elements[0]?.parentElement;
  // A view that has just moved to another parent is not painted there yet.
  if (!parent || elements.some(({ parentElement }) => parentElement !== parent)) return;
  if (elements.every((element, index) => index === 0 || element.previousElementSibling === elements[index - 1])) return;
  const held = elements.filter(
    (element) => element.contains(document.activeElement) || element.querySelector(UNMOVABLE) !== null,
  );
  if (held.length > 1) return;
  const fixed = held.length > 0 ? elements.indexOf(held[0]) : elements.length >> 1;
  for (let index = fixed; index > 0; index--) {
    const [before, element] = [elements[index - 1], elements[index]];
    if (element.previousElementSibling !== before) move(parent, before, element);
  }
  for (let index = fixed; index < elements.length - 1; index++) {
    const [element, after] = [elements[index], elements[index + 1]];
    if (element.nextElementSibling !== after) move(parent, after, element.nextSibling);
  }
}

function move(parent: Element, element: Element, next: Node | null): void {
  if ('moveBefore' in parent) parent.moveBefore(element, next);
  else (parent as Element).insertBefore(element, next);
}
