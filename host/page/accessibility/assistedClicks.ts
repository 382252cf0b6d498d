import { scrollIntoView } from '../../input/focusSearch';
import type { NativeView } from '../../views/NativeView';
import { isEditing } from '../input/pointers';

/** Turns a click without a pointer, as screen readers and voice control send it, into a tap on the view. */
export function feedAssistedClicks(viewOf: (box: Element) => NativeView | undefined): void {
  // Some screen readers send pointer events before their click. Those have pressed the view already.
  let followsPointer = false;
  window.addEventListener('pointerup', () => {
    followsPointer = true;
    setTimeout(() => {
      followsPointer = false;
    });
  });
  window.addEventListener('click', ({ detail, target }) => {
    const wasPressed = detail > 0 || followsPointer;
    followsPointer = false;
    const box = target instanceof Element ? target.closest('.view') : null;
    const view = box && viewOf(box);
    if (wasPressed || isEditing(target) || !view || view.isDestroyed) return;
    scrollIntoView(view);
    // What the click opens gives the focus back to this view.
    view.host.keyboard.moveFocus(view);
    view.host.keyboard.showFocus(true);
    // A list moves its cells only once the scripts are idle.
    view.later(() => view.host.input.tap(view));
  });
}
