/**
 * Orders the elements of a parent as given, because screen readers go by the order in the document. The element with
 * the focus stays in place, since moving it would take the focus away; of the others as few as possible move.
 */
export function keepReadingOrder(elements: readonly Element[]): void {
  const focused = elements.findIndex((element) => element.contains(document.activeElement));
  const fixed = focused >= 0 ? focused : elements.length >> 1;
  for (let index = fixed; index > 0; index--) {
    const [before, element] = [elements[index - 1], elements[index]];
    if (element.previousElementSibling !== before) element.before(before);
  }
  for (let index = fixed; index < elements.length - 1; index++) {
    const [element, after] = [elements[index], elements[index + 1]];
    if (element.nextElementSibling !== after) element.after(after);
  }
}
