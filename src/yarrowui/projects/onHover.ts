import type { View } from '../../pyxclientfx/views/View';

/** Replaces a view's enter and leave hooks with one that reports whether the pointer is over it. */
export function onHover(view: View, onChange: (isOver: boolean) => void): void {
  const report = (isOver: boolean) => () => {
    onChange(isOver);
    return false;
  };
  view.OnPointerEnter = report(true);
  view.OnPointerLeave = report(false);
}
