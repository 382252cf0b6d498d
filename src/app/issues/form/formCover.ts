import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';

/** Creates the hidden layer that darkens the screen behind a form. The caller owns it. */
export function createFormCover(container: ContainerView): ContainerView {
  const cover = new ContainerView();
  cover.SetBackgroundColor(0x00000064);
  cover.FitInView(container);
  cover.Hide();
  return cover;
}

/** Shows a form and its cover above everything else, or hides both. Without a form, it does nothing. */
export function setFormShown(form: View | null, cover: View | null | undefined, isShown: boolean): void {
  if (!form) return;
  // What the user has opened over a visible form stays in front.
  if (isShown && form.IsVisible() && cover?.IsVisible() !== false) return;
  for (const view of [cover, form]) {
    setShown(view, isShown);
    if (isShown) view?.BringToFront();
  }
}
